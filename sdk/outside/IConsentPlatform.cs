namespace Talvori.Sdks;

/// <summary>Knows which outside services the player allows, and asks where it must.</summary>
/// <remarks>The answer is JSON: {"consents":[{"templateId":"...","status":true}],"shouldCollectConsent":false}, a member for each service.</remarks>
public interface IConsentPlatform
{
    /// <summary>Answers at once with the choices that it has, unless it must ask first.</summary>
    /// <param name="layout">How the question looks; the platform's own number.</param>
    /// <param name="force">Asks again in any case.</param>
    void ShowFirstLayerIfNeeded(Action<string> answer, Action<string> error, bool pause, int layout, bool force);

    /// <summary>Shows the player all his choices, so that he can change them. It answers once he has closed them.</summary>
    void ShowSecondLayer(Action<string> answer, Action<string> error, bool pause);
}
