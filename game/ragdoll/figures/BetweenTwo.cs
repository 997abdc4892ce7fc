namespace Hurtle.Ragdolls;

/// <summary>Keeps its object between two who ride together, so that the camera can show both.</summary>
public sealed class BetweenTwo : Component
{
    public Transform first = null!, second = null!;

    /// <summary>Their heads, which nothing that is told may cover.</summary>
    public Transform? head, otherHead;

    /// <summary>Metres from the first at which it stays, however far off the second one is.</summary>
    public float most = 2;

    /// <summary>Metres from one to the other, up to where it stays with the first one.</summary>
    public float Apart => Alive(first) && Alive(second) ? MathF.Min(Vector3.Distance(first.Position, second.Position), 2 * most) : 0;

    protected override void OnFrame()
    {
        if (Alive(first) && Alive(second))
            Transform.Place(Vectors.Towards(first.Position, Ease.Mix(first.Position, second.Position, 0.5f), most), first.Rotation);
    }
}
