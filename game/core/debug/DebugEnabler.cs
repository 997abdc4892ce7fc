/*
 * Ties a panel's toggles to DebugController. The first frame hides the panel, resets debug mode
 * and fills the toggles; once PomkPluginsBinding is ready, Refresh lets one remote value decide
 * both whether the panel shows and whether debug mode is on.
 */
using Tumble.UI;

namespace Hurtle;

/// <summary>The testers' panel: its toggles switch the debug switches. It comes only where a remote value allows it.</summary>
public sealed class DebugEnabler : Component
{
    const string DebugParameterKey = "_GAME_DEBUG";

    public SceneObject? debugPanel;

    /// <summary>In the order of <see cref="DebugValueType"/>.</summary>
    public List<Toggle> debugToggles = [];

    protected override void OnFirstFrame()
    {
        debugPanel.OrNull()?.SetActive(false);
        DebugController.Init();
        for (int i = 0; i < debugToggles.Count; i++)
        {
            // A toggle's place in the list picks its switch: index 1 is HUD_ENABLED. Declared
            // inside the loop, so that each handler keeps its own type.
            var type = (DebugValueType)i;
            // Set before the handler is added, so that filling the toggle doesn't come back as a
            // tester's choice.
            debugToggles[i].Value = DebugController.GetDebugValue(type);
            debugToggles[i].changed.Add(value => SetDebugValue(type, value));
        }
        PomkPluginsBinding.WhenReady(this, Refresh);
    }

    void Refresh()
    {
        bool isAllowed = RemoteValue.GetParameter(DebugParameterKey, false);
        debugPanel.OrNull()?.SetActive(isAllowed);
        DebugController.ChangeDebugState(isAllowed);
    }

    public void SetDebugValue(DebugValueType type, bool value) => DebugController.SetDebugValue(type, value);

    public void AddCoins() => AddCoins(10_000);
    public void AddCoins(int amount) => CoinsManager.Instance?.AddCoins(amount, forceSave: true, withAnim: true);
}
