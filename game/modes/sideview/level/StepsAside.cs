using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// Where all is seen from the side, what a car runs into would hide it. So a wall goes aside as its first <see cref="WallBrick2D"/> is hit:
/// across the way, where physics in the plane has nothing to say. So does a <see cref="RoofDriver"/> who leaves his car.
/// </summary>
public sealed class StepsAside : Component, IContactEntered2D
{
    /// <summary>How many metres it moves away from the eye; below 0 towards it. What is below it goes along.</summary>
    public float metres = 4;

    /// <summary>Seconds of game time that it takes.</summary>
    public float seconds = 0.7f;

    /// <summary>It goes by itself as soon as a car touches it, and not only with its wall.</summary>
    public bool whenHit;

    float share;

    protected override void OnCreated()
    {
        Enabled = false;
        ClearView.Add(Object);   // on its way aside it may pass before the eye
    }

    protected override void OnDestroyed() => ClearView.Remove(Object);

    public void OnContactEntered(Contact2D contact)
    {
        if (whenHit && contact.OtherCollider.Object.Layer is var layer && (layer == SideLayers.Car || layer == SideLayers.CarPart))
            Begin();
    }

    internal void Begin() => Enabled = share < 1;

    protected override void OnFrame()
    {
        float before = Gone;
        share = MathF.Min(share + Clock.Delta / seconds, 1);
        Transform.Position += new Vector3(0, 0, Gone - before);
        Enabled = share < 1;
    }

    /// <summary>Fast at first.</summary>
    float Gone => metres * share * (2 - share);
}
