using Hurtle.Services;
using Talvori;
using Talvori.CrossPromo.WaterfallSource;

namespace Hurtle.Screens;

/// <summary>
/// What the game knows, and who is told. As long as nothing can leave this machine it says so; else it has a switch for each service that
/// would be told something.
/// </summary>
public sealed class PrivacyPanel : Component
{
    const string Template = "boards/privacy";

    public SceneObject nothing = null!, services = null!;

    /// <summary>What a publisher's server of ads is told, whatever the player allows.</summary>
    public SceneObject adsServer = null!;

    /// <summary>Told once, when it is closed.</summary>
    Action closed = static () => { };

    public static void Open(Action closed)
    {
        if (PageLayer.Open(Template)?.Get<PrivacyPanel>() is { } panel)
            panel.closed = closed;
        else
            closed();
    }

    protected override void OnCreated()
    {
        nothing.SetActive(Outside.IsSilent);
        services.SetActive(!Outside.IsSilent);
        adsServer.SetActive(CrossPromoWaterfallSourceUtils.AsksPublisher);
    }

    public void Close()
    {
        Core.Audio?.Play("Button_Click");
        PageLayer.Close();
        Events.Raise(closed);
    }
}
