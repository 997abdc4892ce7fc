/*
 * At the first frame, hooks the button beside it, so that a press clicks and opens the consent
 * management.
 */
using Talvori.Privacy;
using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Leads to what the player allows.</summary>
public sealed class UsercentricsButton : Component
{
    protected override void OnFirstFrame() => Get<Button>()?.clicked.Add(Open);

    static void Open()
    {
        Core.Audio?.Play("Button_Click");
        _ = Core.GetService<IConsentService>()?.OpenConsentManagementAsync();
    }
}
