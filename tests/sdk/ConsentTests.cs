/*
 * Tests how consent is asked for, stored and announced, and how the advertising identifier is
 * fetched. Configure starts the game with a list of kinds and view names; the nested views are
 * registered in the static constructor so that their names can be resolved. They answer at once,
 * so Now can read the result of a question directly. Events land in heard in the order they come,
 * which several tests compare as a whole.
 */
using Talvori.AdvertisingId;
using Talvori.Privacy;
using Tumble.Content;

namespace Talvori.Tests.Sdk;

public class ConsentTests : SdkTest
{
    readonly List<string> heard = [];

    static ConsentTests() => Array.ForEach([typeof(Lawyer), typeof(Broken), typeof(Both)], type => TypeRegistry.Add(type, "Test"));

    public sealed class Lawyer : View
    {
        protected override Consent[] Answer => [new(ConsentType.Legal, "maps", ConsentStatus.Granted), new(ConsentType.Legal, ConsentStatus.Denied)];
    }

    public sealed class Broken : View
    {
        /// <summary>
        /// Show is not async, so this leaves it as a plain exception and not as a failed task.
        /// </summary>
        protected override Consent[] Answer => throw new InvalidOperationException("view on purpose");
    }

    public sealed class Both : View
    {
        /// <summary>
        /// Static because the service is given only the view's name and the test holds no instance;
        /// the test sets it to 0 first.
        /// </summary>
        public static int shown;

        public override ConsentType SupportedConsentTypes => ConsentType.All;

        protected override Consent[] Answer
        {
            get
            {
                shown++;
                return [];
            }
        }
    }

    public abstract class View : IConsentView
    {
        public virtual ConsentType SupportedConsentTypes => ConsentType.Legal;
        protected abstract Consent[] Answer { get; }
        public Task<ConsentViewResult> Show() => Task.FromResult(new ConsentViewResult(Answer));
        public Task<ConsentViewResult> ShowLegalConsentManagement() => Show();
    }

    /// <summary>Kind and view of each entry; nothing is asked by itself.</summary>
    IConsentService Configure(params (string Kind, string View)[] entries)
    {
        string list = string.Join(',', entries.Select(e => $$"""{"consentType":"{{e.Kind}}","consentViewTypeName":"{{e.View}}"}"""));
        // The braces at the end stand apart because two together would close an interpolation in a
        // $$ string.
        StartWith($$"""{"consent":{"consentTypeViewConfigurations":[{{list}}] } }""");
        var service = Service<IConsentService>();
        service.ConsentChanged += kinds => heard.Add($"{kinds} changed");
        service.ConsentStatusChanged += (kind, id, status) => heard.Add($"{kind} {id} {status}");
        service.AskForConsentFailed += heard.Add;
        return service;
    }

    [Fact]
    public void Each_answer_is_told_and_then_each_kind()
    {
        var service = Configure(("Legal", typeof(Lawyer).FullName!));
        var result = Now(service.AskForConsentAsync(ConsentType.Legal));
        Assert.Equal(("", 2), (result.Error, result.Consents!.Count));
        Assert.Equal(["Legal maps Granted", "Legal  Denied", "Legal changed"], heard);
        Assert.Equal([new Consent(ConsentType.Legal, "maps", ConsentStatus.Granted)], service.GetConsents(ConsentType.Legal));
        // All is not yet answered, since only Legal was asked. GetConsents takes a single kind:
        // for All it gives nothing and logs a line about the bitmask.
        Assert.Equal((true, false), (service.DidAskForConsent(ConsentType.Legal), service.DidAskForConsent(ConsentType.All)));
        Assert.Empty(service.GetConsents(ConsentType.All));
        Assert.Contains(lines, line => line.Contains("bitmask"));
    }

    [Fact]
    public void A_view_that_throws_does_not_keep_the_next_from_asking()
    {
        var service = Configure(("AdvertisingIdentifier", typeof(AdvertisingIdentifierConsentView).FullName!), ("Legal", typeof(Broken).FullName!));
        var result = Now(service.AskForConsentAsync(ConsentType.All));
        Assert.Equal("Error while showing consents in at least one consent view.", result.Error);
        Assert.Equal("view on purpose", result.ConsentErrors![ConsentType.Legal]);
        // Legal is configured second, yet its failure is told first. The kind still counts as
        // asked afterwards, so a broken view does not leave All open.
        Assert.Equal(["view on purpose", "AdvertisingIdentifier  Denied", "AdvertisingIdentifier changed"], heard);
        Assert.True(service.DidAskForConsent(ConsentType.All));
    }

    [Fact]
    public void One_view_for_two_kinds_is_shown_once()
    {
        var service = Configure(("Legal", typeof(Both).FullName!), ("AdvertisingIdentifier", typeof(Both).FullName!));
        Both.shown = 0;
        Assert.Equal("", Now(service.AskForConsentAsync(ConsentType.All)).Error);
        Assert.Equal((1, true), (Both.shown, service.DidAskForConsent(ConsentType.All)));
        Assert.Contains("not configured", Now(service.OpenConsentManagementAsync()).Error);
    }

    [Fact]
    public void What_nobody_asks_for_can_not_be_had()
    {
        // The first entry names no view, which makes its kind Unavailable; the second names a type
        // that does not exist and is logged. All is then refused as a whole, while None succeeds
        // with nothing to ask.
        var service = Configure(("AdvertisingIdentifier", ""), ("Legal", "No.Such.View"), ("Legal", typeof(Lawyer).FullName!));
        ExpectError("No.Such.View");
        Assert.Equal(ConsentStatus.Unavailable, service.GetConsents(ConsentType.AdvertisingIdentifier).Single().Status);
        Assert.Equal("Unable to ask for consent. Unsupported consent type.", Now(service.AskForConsentAsync(ConsentType.All)).Error);
        ExpectError("unable to ask");
        Assert.Equal("", Now(service.AskForConsentAsync(ConsentType.None)).Error);

        // Lawyer supports Legal alone, so it is refused as a view for the other kind.
        Configure(("AdvertisingIdentifier", typeof(Lawyer).FullName!));
        Assert.Contains("Invalid consent type", Now(Service<IConsentService>().AskForConsentAsync(ConsentType.AdvertisingIdentifier)).Error);
        ExpectError("does not support");
    }

    [Fact]
    public void All_who_ask_for_the_identifier_share_one_answer()
    {
        var (slot, spy) = Spy.In<Sdks.IAdvertisingId>();
        Outside.AdvertisingId = slot;
        var service = Service<IAdvertisingIdService>();
        service.ConsentStatusChanged += status => heard.Add(status.ToString());
        var (first, second) = (service.GetAdvertisingIdInfoAsync(), service.GetAdvertisingIdInfoAsync());
        // The second call joins the first one's fetch, so one answer completes both with the same
        // object.
        Assert.Single(spy.Calls);
        void Answer(bool isLimited, string error = "") => spy.Callback<Action<bool, string, string>>("Fetch")(isLimited, "me", error);
        Answer(false, "slow");
        Assert.Same(Now(first), Now(second));
        Assert.Equal(("me", "slow", ConsentStatus.Granted), (Now(first).Id, Now(first).ErrorMessage, service.GetCachedConsentStatus()));
        // The first Granted was heard from the answer above. A second one changes nothing and is
        // not told again, but the change to Denied is, so three answers make two entries.
        foreach (bool isLimited in new[] { false, true })
        {
            service.GetAdvertisingIdInfoAsync();
            Answer(isLimited);
        }
        Assert.Equal(["Granted", "Denied"], heard);
    }
}
