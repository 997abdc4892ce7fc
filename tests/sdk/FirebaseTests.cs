/*
 * Checks what the Firebase services hand to the analytics, push and crash plugins, with spies or a
 * small fake set in Outside. The push and crash tests restart the game after setting their plugin,
 * so that the services start with it. Afterwards the spy's callbacks play incoming messages, and
 * its list of calls shows what was sent.
 */
using Talvori.Firebase;
using Talvori.Sdks;

namespace Talvori.Tests.Sdk;

public class FirebaseTests : SdkTest
{
    [Fact]
    public void Events_carry_only_what_can_be_sent()
    {
        var (slot, spy) = Spy.In<IAnalyticsPlugin>();
        Outside.Analytics = slot;
        Service<IFirebaseService>().LogEvent("e", new Dictionary<string, object?>
        {
            ["int"] = 1, ["long"] = 2L, ["float"] = 3f, ["double"] = 4.0, ["bool"] = true, ["text"] = "t", ["none"] = null,
            ["uint"] = 1u, ["byte"] = (byte)1, ["char"] = 'c', ["decimal"] = 1m, ["date"] = DateTime.UnixEpoch,
        });
        // Null is kept, while uint, byte, char, decimal and DateTime are dropped; the rest keeps
        // its order.
        Assert.Equal("int long float double bool text none", string.Join(' ', ((IReadOnlyDictionary<string, object?>)spy.Last("LogEvent")[1]!).Keys));
        Assert.Contains(lines, line => line.Contains("Firebase Consent Status is 'Denied'"));
    }

    [Fact]
    public void Some_events_are_sent_once_an_installation()
    {
        var (slot, spy) = Spy.In<IAnalyticsPlugin>();
        Outside.Analytics = slot;
        Service<IFirebaseService>().LogEventOnce("first_jump");
        // The restart shows that the mark is saved and not just held in memory.
        Restart();
        Service<IFirebaseService>().LogEventOnce("first_jump");
        Assert.Single(spy.Calls, call => call.StartsWith("LogEvent first_jump"));
    }

    [Fact]
    public void Messages_bring_the_games_own_values()
    {
        var (slot, spy) = Spy.In<IPushPlugin>();
        Outside.Push = slot;
        Restart();
        var service = Service<IFirebaseMessagingService>();
        var heard = new List<string>();
        service.MessageReceived += data => heard.Add(string.Join(' ', data));
        service.TokenReceived += heard.Add;
        spy.Callback<Action<string>>("Initialize", 0)("""{"data":{"quillfen.gift":"5","other":"6"}}""");
        spy.Callback<Action<string>>("Initialize", 0)("""{"data":{"other":"6"}}""");
        spy.Callback<Action<string>>("Initialize", 0)("{ no message");
        spy.Callback<Action<string>>("Initialize", 1)("address");
        // Three messages make two entries: the first keeps only the game's own key, the second has
        // none left and is told empty, and the broken one is not told. Callback 0 takes messages
        // and callback 1 the token.
        Assert.Equal(["[quillfen.gift, 5]", "", "address"], heard);
        Assert.Equal("address", service.PushToken);
    }

    [Fact]
    public void The_message_that_started_the_game_is_told_once()
    {
        Outside.Push = new Launched();
        Restart();
        var heard = new List<int>();
        Service<IFirebaseMessagingService>().MessageReceived += data => heard.Add(data.Count);
        Service<IFirebaseMessagingService>().FetchMessages();
        Assert.Empty(heard);   // its start told it already
        Assert.Equal("5", Service<IFirebaseMessagingService>().LastMessageData["quillfen.gift"]);
    }

    sealed class Launched : IPushPlugin
    {
        public void Initialize(Action<string> message, Action<string> token, Action<string> tokenFailed) { }
        public void FetchToken() { }
        /// <summary>
        /// Mixes the messaging service's own keys with one of the game's, as the extras of a launch
        /// by a message.
        /// </summary>
        public IReadOnlyDictionary<string, string>? GetLaunchExtras() =>
            new Dictionary<string, string> { ["google.message_id"] = "m1", ["quillfen.gift"] = "5", ["from"] = "x" };
        public void ClearNotifications() { }
        public void ManualRegisterNotification() { }
    }

    [Fact]
    public void Crash_reports_follow_the_players_choice()
    {
        var (slot, spy) = Spy.In<ICrashPlugin>();
        Outside.Crash = slot;
        Restart();
        Service<IFirebaseCrashlyticsService>().SetCustomKey("version", 3);
        // Collection is switched off at the start, before any answer; a custom key goes through
        // all the same. Allowing the switch and then asking for Legal turns it on.
        Assert.Equal(["SetCollectionEnabled False", "SetCustomKey version 3"], spy.Calls);
        Outside.Privacy.Allow(Privacy.PrivacySwitch.All[0], true);
        Service<Privacy.IConsentService>().AskForConsentAsync(Privacy.ConsentType.Legal);
        Assert.Equal("SetCollectionEnabled True", spy.Calls.Last());
    }
}
