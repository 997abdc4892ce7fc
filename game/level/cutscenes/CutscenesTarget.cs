using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Marks the hero's limp body, of which a cut scene takes a copy.</summary>
public sealed class CutscenesTarget : Component
{
    static readonly PerRun<CutscenesTarget?> ins = new(null);

    /// <summary>What a spring holds him by.</summary>
    public Body? rigidAnchor;
    public SceneObject? ragdoll;
    public Body? pelvis;

    /// <summary>The last one that came.</summary>
    public static CutscenesTarget? Ins => ins.Value.OrNull();

    protected override void OnCreated() => ins.Value = this;
}
