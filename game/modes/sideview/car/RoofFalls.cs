using Hurtle.Audio;
using Hurtle.Levels;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// On a <see cref="RoofDriver"/>: what becomes of him when his car stops short, mostly something else than before. He may stay in his seat; or he is
/// thrown off, and something comes down on the same spot, or a scene of its own shows him there. It decides nothing.
/// </summary>
public sealed class RoofFalls : Component
{
    public sealed class Fall
    {
        /// <summary>The clip that he ends with; by it, or by its scene, one fall is known again.</summary>
        public string clip = "";

        /// <summary>He keeps his seat.</summary>
        public bool stays;

        /// <summary>A <see cref="LittleScene"/> that shows him in place of the clip.</summary>
        public SceneObject? scene;

        internal string Name => scene.OrNull()?.Name ?? clip + (stays ? " in his seat" : "");

        /// <summary>Where his hips are then, in metres from the car's middle: ahead, above the ground, and away from the eye.</summary>
        public Vector3 place;

        /// <summary>How he is turned then, in degrees.</summary>
        public Vector3 turn;

        /// <summary>What comes down there with him, if anything, and how many metres above the ground it stops.</summary>
        public SceneObject? thing;
        public float above;
    }

    /// <summary>Seconds of his flight, the metres that it rises, and how often he turns over in it.</summary>
    public float seconds = 0.75f, rise = 2.6f;
    public int turns = 1;

    /// <summary>Metres from which the thing falls, in the last part of his flight.</summary>
    public float thingFalls = 9;

    public Fall[] falls = [];

    /// <summary>m/s of the car below which he is thrown off.</summary>
    const float Slow = 2;

    /// <summary>The share of his flight after which a scene takes over: it lets him fall by itself.</summary>
    const float UpToScene = 0.6f;

    Fall? now;
    Body2D car = null!;
    Leap leap = null!;
    Vector3 ground;

    protected override void OnCreated() => Enabled = false;

    /// <summary>Throws him off as soon as his car is slow, or lets him climb out of one that lies on its roof. As long as that lasts this is enabled.</summary>
    internal void Begin(Body2D from)
    {
        car = from;
        Enabled = falls.Length > 0;
    }

    void Happen()
    {
        CameraMove2D.Instance?.Watch(Get<Body2D>()!);   // up to now he moved with his car
        var driver = Get<RoofDriver>()!;
        if (driver.IsInSeat && !driver.TryClimbOut() && Rota.Next(falls, static fall => fall.Name) is { } next)
        {
            if (!next.stays)
            {
                ThrowOff(next);
                return;
            }
            if (Get<ThrownAbout>() is { Aloft: null } seated)   // else he is on his way back to his seat
                seated.FlyUp();
        }
        Enabled = false;
    }

    void ThrowOff(Fall fall)
    {
        now = fall;
        var middle = car.Transform.Position;
        float x = middle.X + fall.place.X;
        ground = new Vector3(x, GroundAt(x, middle.Y), fall.place.Z);
        var turn = Angles.ToTurn(fall.turn);
        leap = Alive(fall.scene) ? new Leap(Transform, ground + Vector3.Transform(LittleScene.Above, turn), turn * Angles.ToTurn(0, 180, 0), seconds * UpToScene, 0, turns)
            : new Leap(Transform, ground + new Vector3(0, fall.place.Y, 0), turn, seconds, rise, turns);
        Object.SetParent(null);
        fall.thing.OrNull()?.SetParent(null);
        Get<RoofDriver>()!.Pose = RoofDriver.Thrown;
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.bounceCartoon);
    }

    /// <summary>The height of what one can stand on below there.</summary>
    internal static float GroundAt(float x, float high)
    {
        const float Above = 3, Below = 12;
        return PhysicsWorld2D.Raycast(new Vector2(x, high + Above), -Vector2.UnitY, out var hit, Below, SideLayers.Ground) ? hit.Point.Y : high;
    }

    protected override void OnFrame()
    {
        if (now is null && car.Velocity.Length() < Slow)
            Happen();
        if (now is null)
            return;
        leap.GoOn();
        if (Alive(now.thing))
            LetFall(now.thing);
        if (leap.Share >= 1)
            Land();
    }

    void LetFall(SceneObject thing)
    {
        const float Begins = 0.45f;
        float fallen = (leap.Share - Begins) / (1 - Begins);
        thing.SetActive(fallen > 0);
        thing.Transform.Position = ground + new Vector3(0, now!.above + thingFalls * (1 - fallen * fallen), 0);
    }

    void Land()
    {
        Enabled = false;
        if (Alive(now!.scene))
        {
            LittleScene.Begin(now.scene, ground, Angles.ToTurn(now.turn), seconds: 0);
            Transform.Position = ground + new Vector3(0, now.place.Y, 0);   // there the eye looks for him
            Object.SetActive(false);
            return;
        }
        Get<RoofDriver>()!.Pose = now.clip;
        ParticleController.Instance?.PlayParticles(ground + new Vector3(0, now.above, 0), ParticleController.Type.hitParticles);
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.ragdollHitUgh);
    }
}
