namespace Utils;

/// <summary>Draws each number between two ends.</summary>
public sealed class RandomVector2
{
    public Vector2 minRange, maxRange = Vector2.One;

    public Vector2 Range => new(Dice.Real(minRange.X, maxRange.X), Dice.Real(minRange.Y, maxRange.Y));
}

/// <inheritdoc cref="RandomVector2"/>
public sealed class RandomVector3
{
    public Vector3 minRange, maxRange = Vector3.One;

    public Vector3 Range => Dice.Real(minRange, maxRange);
}

/// <summary>Draws from one of several ranges, each as likely as the others.</summary>
public sealed class RandomListVector3
{
    public List<RandomVector3> randoms = [];

    public bool CanUse => randoms.Count > 0;
    public Vector3 Range => CanUse ? Dice.Pick(randoms).Range : Vector3.Zero;
}
