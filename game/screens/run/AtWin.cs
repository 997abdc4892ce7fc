using Hurtle.Levels;

namespace Hurtle.Screens;

/// <summary>What changes on the screen as the run is won: from then on the goal is the show.</summary>
public sealed class AtWin : Component
{
    public AuthoredEvent happens = new();

    protected override void OnCreated() => SceneTarget.sceneWinEventStaticEvent += Happen;
    protected override void OnDestroyed() => SceneTarget.sceneWinEventStaticEvent -= Happen;

    void Happen(SceneObject by) => happens.Invoke();
}
