using Talvori.Privacy;

namespace Hurtle.Screens;

/// <summary>Leads to what the player allows.</summary>
public sealed class PrivacyKey : Component
{
    public void Open()
    {
        Core.Audio?.Play("Button_Click");
        _ = Core.GetService<IConsentService>()?.OpenConsentManagementAsync();
    }
}
