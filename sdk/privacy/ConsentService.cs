/*
 * Gathers the player's consents from the views that the configuration names, and tells listeners
 * what changed. Initialize turns the configuration into a list of views in the order of asking,
 * and may ask at once. AskForConsentAsync shows the matching views one after another and hands
 * their answers to Apply, which stores them and raises the events; OpenConsentManagementAsync ends
 * there too. Only consents with a service identifier are stored; the status for the advertising
 * identifier is read from its own service.
 */
using System.Text;
using Tumble.Objects;

namespace Talvori.Privacy;

[RequiredServices]
public sealed class ConsentService : CoreService, IConsentService
{
    /// <summary>
    /// The kinds for which Apply raises ConsentChanged, in this order; a combined value must not
    /// stand here.
    /// </summary>
    static readonly ConsentType[] singleKinds = [ConsentType.Legal, ConsentType.AdvertisingIdentifier];

    /// <summary>
    /// By service identifier; a later consent for the same service replaces the earlier one.
    /// </summary>
    readonly Dictionary<string, Consent> consents = [];
    /// <summary>
    /// Empty rather than null, so that GetConsents works without a configuration.
    /// </summary>
    ConsentConfigNode configNode = new();
    List<ConsentViewInfo> consentViewInfos = [];
    /// <summary>
    /// Unions of flags: what the configured views cover, and what has been asked since Initialize.
    /// </summary>
    ConsentType supportedConsentTypes, askedConsentTypes;

    public event Action<ConsentType>? ConsentChanged;
    public event Action<ConsentType, string, ConsentStatus>? ConsentStatusChanged;
    public event Action<string>? AskForConsentFailed;

    public ConsentStatus GetConsentStatus(string serviceIdentifier) => consents.GetValueOrDefault(serviceIdentifier)?.Status ?? ConsentStatus.Unknown;

    /// <summary>
    /// HasFlag(None) is true for every value, so None is ruled out first. For All (3), having asked
    /// only Legal (1) gives false.
    /// </summary>
    public bool DidAskForConsent(ConsentType consentType) =>
        consentType != ConsentType.None && askedConsentTypes.HasFlag(consentType);

    public IReadOnlyCollection<Consent> GetConsents(ConsentType consentType)
    {
        switch (consentType)
        {
            case ConsentType.AdvertisingIdentifier:
                // An entry with an empty view name means that nobody asks, hence Unavailable.
                // Without any entry the service's cached status counts.
                bool hasNoView = configNode.consentTypeViewConfigurations.Exists(entry =>
                    entry.consentType == ConsentType.AdvertisingIdentifier && entry.consentViewTypeName.Length == 0);
                return [new Consent(consentType, hasNoView ? ConsentStatus.Unavailable
                    : Core.GetService<AdvertisingId.IAdvertisingIdService>()?.GetCachedConsentStatus() ?? ConsentStatus.Unknown)];
            case ConsentType.Legal:
                return [.. consents.Values.Where(consent => consent.Type == consentType)];
            // None and All end here, since only one kind at a time can be looked up.
            default:
                Log.WarningFormat("{0} {1} invalid '{2}'. {1} method does not support '{2}' parameter in form of bitmask.",
                    nameof(ConsentService), nameof(GetConsents), nameof(consentType));
                return [];
        }
    }

    public async Task<ConsentViewResult> AskForConsentAsync(ConsentType consentType)
    {
        // The wanted flags that no view covers: All (3) with only Legal (1) supported leaves 2,
        // the advertising identifier. The whole request is then refused before any view is shown.
        if ((consentType & ~supportedConsentTypes) is var unsupported && unsupported != ConsentType.None)
        {
            Log.ErrorFormat("{0} {1} unable to ask for consent of type '{2}'. Supported consent types are '{3}'. " +
                "Configure consent views for missing types in '{4}'.",
                nameof(ConsentService), nameof(AskForConsentAsync), unsupported, supportedConsentTypes, nameof(ConsentConfigNode));
            return Fail("Unable to ask for consent. Unsupported consent type.");
        }
        var gathered = new List<Consent>();
        Dictionary<ConsentType, string>? errors = null;
        foreach (var info in consentViewInfos)
        {
            // One common flag is enough, so a view configured for both kinds is shown once, even
            // if only one is wanted.
            if ((info.ConsentType & consentType) == ConsentType.None)
                continue;
            Log.InfoFormat("{0} {1} for type {2} using view {3}.", nameof(ConsentService), nameof(AskForConsentAsync), info.ConsentType, info.Type.Name);
            var view = info.CreateView();
            // The configuration may ask more of a class than it can do. This ends the whole
            // request, whereas a view that merely fails doesn't stop the others.
            if ((info.ConsentType & ~view.SupportedConsentTypes) != ConsentType.None)
            {
                Log.ErrorFormat("{0} {1} '{2}' does not support consent types '{3}'. Asking for consent type '{4}' failed. Fix configuration in '{5}'.",
                    nameof(ConsentService), nameof(AskForConsentAsync), info.Type.Name, consentType & ~view.SupportedConsentTypes, consentType, nameof(ConsentConfigNode));
                return Fail("Configuration error. Invalid consent type for view.");
            }
            // Marked before the view is shown, so a question that fails or is still open counts as
            // asked.
            askedConsentTypes |= view.SupportedConsentTypes;
            // Awaited inside the loop, so that two views are never shown together by one request.
            var result = await Answer(view.Show);
            Log.Info(() => Describe(info, result));
            if (result.Error.Length == 0)
                gathered.AddRange(result.Consents ?? []);
            else
                (errors ??= [])[info.ConsentType] = Fail(result.Error).Error;
        }
        // Applied once after all views, so that ConsentChanged comes once for each kind. Answers
        // from views that succeeded count even if another failed.
        Apply(gathered);
        return errors is null ? new ConsentViewResult(gathered)
            : new ConsentViewResult(gathered, "Error while showing consents in at least one consent view.", errors);
    }

    public async Task<ConsentViewResult> OpenConsentManagementAsync()
    {
        // The view must be configured for Legal alone; one that has both kinds isn't found here.
        if (consentViewInfos.Find(info => info.ConsentType == ConsentType.Legal) is not { } info)
            return new ConsentViewResult("Unable to open consent management: legal consent view is not configured.");
        var result = await Answer(info.CreateView().ShowLegalConsentManagement);
        // After an error the stored consents stay as they were, and only the caller learns of it.
        if (result.Error.Length == 0)
            Apply(result.Consents ?? []);
        return result;
    }

    protected override void Initialize()
    {
        // Without this node no kind is supported, so requests for consent are refused.
        if (!Core.Config.PropertyTrees.ContainsKey(ConsentConfigNode.ConfigKey))
        {
            Log.ErrorFormat("'{0}' is not set up. This is required for {1} to work.", nameof(ConsentConfigNode), nameof(ConsentService));
            return;
        }
        configNode = Core.Config.GetDeserializedPropertyTree<ConsentConfigNode>(ConsentConfigNode.ConfigKey);
        consentViewInfos = ConsentViewInfo.Of(configNode);
        foreach (var info in consentViewInfos)
            supportedConsentTypes |= info.ConsentType;
        // Has to come last, because asking needs the list of views and the supported kinds.
        AskForConsentAutomatically();
    }

    /// <summary>
    /// Clears the flags because Initialize adds to them; the stored consents are kept.
    /// </summary>
    protected override void Deinitialize()
    {
        consentViewInfos = [];
        supportedConsentTypes = askedConsentTypes = ConsentType.None;
    }

    void AskForConsentAutomatically()
    {
        Log.InfoFormat("{0} {1}", nameof(ConsentService), nameof(AskForConsentAutomatically));
        var wanted = ConsentType.None;
        // Entries without a view are skipped: their kind may be unsupported, which would make the
        // whole request fail.
        foreach (var entry in configNode.consentTypeViewConfigurations)
            if (entry.askForConsentAutomatically && entry.consentViewTypeName.Length > 0)
                wanted |= entry.consentType;
        if (wanted != ConsentType.None)
            _ = AskForConsentAsync(wanted);   // the events tell what comes of it
    }

    /// <summary>A view that throws has failed: the next one is still asked.</summary>
    static async Task<ConsentViewResult> Answer(Func<Task<ConsentViewResult>> show)
    {
        try
        {
            // Awaited within the try, so that a failure of the returned task is caught as well as
            // an exception from the call itself.
            return await show();
        }
        catch (Exception e)
        {
            // An empty error means success, so an exception without a message gives the name of
            // its type.
            return new ConsentViewResult(e.Message.Length > 0 ? e.Message : e.GetType().Name);
        }
    }

    void Apply(IReadOnlyList<Consent> changes)
    {
        var kinds = ConsentType.None;
        foreach (var consent in changes)
        {
            kinds |= consent.Type;
            // A consent for the advertising identifier names no service, so it is announced but
            // not stored.
            if (consent.ServiceIdentifier.Length > 0)
                consents[consent.ServiceIdentifier] = consent;
            // Raised after storing, so a handler that asks for this service's status gets the new
            // one.
            Events.Each(ConsentStatusChanged, heard => heard(consent.Type, consent.ServiceIdentifier, consent.Status));
        }
        // Runs when all changes are stored: three legal consents raise ConsentStatusChanged three
        // times, but ConsentChanged once.
        foreach (var kind in singleKinds)
            if (kinds.HasFlag(kind))
                Events.Each(ConsentChanged, heard => heard(kind));
    }

    /// <summary>
    /// Listeners hear of the error before the caller gets the result.
    /// </summary>
    ConsentViewResult Fail(string error)
    {
        Events.Raise(AskForConsentFailed, error);
        return new ConsentViewResult(error);
    }

    static string Describe(ConsentViewInfo info, ConsentViewResult result)
    {
        var text = new StringBuilder($"{nameof(ConsentService)} {nameof(AskForConsentAsync)} for type {info.ConsentType} using view {info.Type.Name}. Result is ");
        if (result.Error.Length > 0)
            return text.Append($"an error: '{result.Error}'.").ToString();
        foreach (var consent in result.Consents ?? [])
            text.Append($"\n{consent.Type} : {consent.ServiceIdentifier} : {consent.Status}");
        return text.ToString();
    }
}
