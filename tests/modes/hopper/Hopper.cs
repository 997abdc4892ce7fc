using System.Numerics;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Modes.Hopper;

/// <summary>The smallest way to play: a ball that hops ahead whenever the screen is touched.</summary>
public sealed class Hopper : Component, IPlayed, IFinger
{
    public float strength = 6;

    public Body Body { get; private set; } = null!;
    public Vector3 Position => Transform.Position;
    public int Distance => (int)Transform.Position.Z;

    protected override void OnFirstFrame()
    {
        Body = Get<Body>()!;
        Played.Come(this);
    }

    protected override void OnFrame()
    {
        if (GameManager.inGameplay && Controls.PointerPressed)
            Body.Velocity = new Vector3(0, strength, strength);
        if (GameManager.inGameplay && Position.Y < -5)
            Played.Current?.End(RunEnding.Lost);
    }

    /// <summary>A tap each second, once the run has begun.</summary>
    public bool Leads(PlayStyle style, out Vector2? point)
    {
        point = Clock.Frame % 60 < 6 ? AutoPlayer.Thumb : null;
        return GameManager.inGameplay;
    }
}
