namespace Hurtle.Levels;

/// <summary>A spring or band one metre long: reaches from its place to whoever hangs on it in a cut scene.</summary>
public sealed class Stretched : Component
{
    public CutscenesController? scene;

    /// <summary>Metres over him at which it ends, and its thickness.</summary>
    public float over = 0.5f, thickness = 0.3f;

    protected override void OnLateFrame()
    {
        if (!Alive(scene) || !Alive(scene.endLine))
            return;
        var end = scene.endLine.Position + scene.endLine.Up * over;
        Transform.LookAt(end);
        Transform.LocalScale = new(thickness, thickness, Vector3.Distance(Transform.Position, end));
    }
}
