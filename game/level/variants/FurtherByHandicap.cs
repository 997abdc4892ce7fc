namespace Hurtle.Levels;

/// <summary>Lies further out, with all that hangs below it, by the level's <see cref="Handicap"/>.</summary>
public sealed class FurtherByHandicap : Component
{
    /// <summary>Where it moves for each metre that the handicap asks for.</summary>
    public Vector3 along = Vector3.UnitZ;

    protected override void OnCreated() => Transform.LocalPosition += along * Handicap.Now;
}
