using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>An empty object whose manager shows it while a setting is on: the switch beside it follows.</summary>
public sealed class OnMark : Component
{
    public Switch knob = null!;

    protected override void OnEnabled() => knob.Value = true;
    protected override void OnDisabled() => knob.Value = false;
}
