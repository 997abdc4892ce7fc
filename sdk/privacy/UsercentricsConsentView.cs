/*
 * Shows the consent platform's first or second layer and turns its JSON answer into a
 * ConsentViewResult. Both public methods go through Ask, which allows one open question at a time
 * and gives the platform two callbacks, one for an answer and one for an error. Either callback
 * ends in question.Answer, which hands the result to whoever asked.
 */
using Talvori.Sdks;
using Talvori.Serialization.Json;
using Tumble.Time;

namespace Talvori.Privacy.Usercentrics;

/// <summary>Asks the consent platform, which knows the outside services and keeps the player's choices.</summary>
public sealed class UsercentricsConsentView : IConsentView
{
    readonly SharedQuestion<ConsentViewResult> question = new();

    public ConsentType SupportedConsentTypes => ConsentType.Legal;

    public Task<ConsentViewResult> Show()
    {
        Log.InfoFormat("{0}::Show", nameof(UsercentricsConsentView));
        return Ask("consent view", static (configuration, answer, error) => Outside.Consent.ShowFirstLayerIfNeeded(
            answer, error, configuration.shouldPauseEngine, (int)configuration.popupLayout, configuration.forcePopupDisplay));
    }

    public Task<ConsentViewResult> ShowLegalConsentManagement()
    {
        Log.InfoFormat("{0}::ShowConsentManagement", nameof(UsercentricsConsentView));
        return Ask("consent management view", static (configuration, answer, error) => Outside.Consent.ShowSecondLayer(answer, error, configuration.shouldPauseEngine));
    }

    /// <summary>
    /// While a question is open, a second caller gets an empty result at once and the platform
    /// isn't called. Otherwise both callbacks pass through MainThread.Do before they touch the
    /// question.
    /// </summary>
    Task<ConsentViewResult> Ask(string what, Action<UsercentricsConfigNode, Action<string>, Action<string>> show)
    {
        if (question.IsOpen)
        {
            Log.ErrorFormat("UsercentricsConsentView is unable to show {0}, this instance is already busy showing another view.", what);
            return Task.FromResult(new ConsentViewResult([]));
        }
        return question.Ask(() => show(Core.Config.GetDeserializedPropertyTree<UsercentricsConfigNode>(UsercentricsConfigNode.ConfigKey),
            text => MainThread.Do(() => OnResponseReceived(text)), message => MainThread.Do(() => OnResponseFailed(message))));
    }

    void OnResponseReceived(string json)
    {
        Log.Info(json);
        try
        {
            // A JSON null counts as an empty answer. In the result, a consent whose status is true
            // becomes Granted and one with false becomes Denied.
            var answer = Json.DeserializeFromString<UsercentricsConsentResult>(json) ?? new UsercentricsConsentResult();
            Log.InfoFormat("shouldCollectConsent: {0} count: {1}", answer.shouldCollectConsent, answer.consents?.Count);
            question.Answer(answer.ToConsentViewResult());
        }
        catch (Exception e) when (e is InvalidJsonFormatException or InvalidCastException)
        {
            // Unreadable JSON takes the path of a failure, so the question is answered here too
            // and doesn't stay open.
            OnResponseFailed($"The answer can't be read: {e.Message}");
        }
    }

    void OnResponseFailed(string message)
    {
        Log.ErrorFormat("{0}::{1} Error message: {2}", nameof(UsercentricsConsentView), nameof(OnResponseFailed), message);
        question.Answer(new ConsentViewResult(message));
    }
}
