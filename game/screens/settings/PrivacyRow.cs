using Talvori;
using Talvori.Privacy;
using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Lets the player allow one kind of service. It isn't there while only services of other kinds would be told something.</summary>
public sealed class PrivacyRow : Component
{
    /// <summary>The key of the switch among all that there are.</summary>
    public string key = "";

    public Toggle toggle = null!;

    protected override void OnCreated()
    {
        var choice = PrivacySwitch.All.First(choice => choice.Key == key);
        Object.SetActive(choice.IsNeeded || !PrivacySwitch.All.Any(static other => other.IsNeeded));
        toggle.SetQuietly(Outside.Privacy.IsAllowed(choice));
        toggle.changed.Add(isOn => Outside.Privacy.Allow(choice, isOn));
    }
}
