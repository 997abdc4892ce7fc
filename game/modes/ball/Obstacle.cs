namespace Hurtle.Modes.Ball;

/// <summary>Stands in the street, in the way of who has eyes for his ball alone. It looks where he runs.</summary>
public sealed class Obstacle : Component
{
    /// <summary>Metres before it at which he is stopped, and how that looks.</summary>
    public float reach = 0.3f;
    public string clip = "";

    /// <summary>Degrees by which it is seen from further aside, so that it isn't before his face.</summary>
    public float aside;

    /// <summary>It hides nobody.</summary>
    public bool isFlat;

    /// <summary>Metres round its middle in which parts of it stand that stop nobody, as a sign's other post.</summary>
    public float around = 1;

    /// <summary>Somebody there would be hidden by it from an eye there.</summary>
    internal bool IsBetween(Vector3 who, Vector3 eye) => !isFlat && Elbows.IsBetween(Transform.Position, around, who, eye);
}
