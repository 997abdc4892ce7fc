using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>A figure or prop that moves in a way of its own, until something that sets off props knocks it over.</summary>
public sealed class AnimationPlayer : Component, ITriggerEntered
{
    /// <summary>How much of the speed of who hits it the figure takes along; 0 or less: it only falls.</summary>
    public float velocityMultiplier = -1;

    /// <summary>Speed of the default clip, and the share of it at which it begins, between two.</summary>
    public float animSpeed = 1;
    public Vector2 cursorNormalizedTimeAtStart;

    /// <summary>Seconds before the first clip, between two.</summary>
    public Vector2 delatAtStart = new(0, 1.5f);

    /// <summary>A new clip is drawn whenever one has ended.</summary>
    public bool doLoop;
    public List<string> animationsNames = [];

    /// <summary>The clip that plays if there are none in the list.</summary>
    public string defaultAnimName = "Anim";

    /// <summary>The player's vehicle sets it off, marked or not.</summary>
    public bool collisionWithCarLayer;

    ClipPlayer? anim;
    Body? rigid;
    Collider? coll;
    bool isReady;

    protected override void OnFirstFrame()
    {
        Enabled = false;
        anim = Object.InParents<ClipPlayer>();
        (rigid, coll) = (Get<Body>(), Get<Collider>());
        if (anim?[defaultAnimName] is { } usual)
        {
            if (cursorNormalizedTimeAtStart.Y != 0)
                usual.Time01 = Dice.Real(cursorNormalizedTimeAtStart.X, cursorNormalizedTimeAtStart.Y);
            usual.Speed = animSpeed;
        }
        isReady = true;
        rigid?.IsKinematic = true;
        coll?.IsTrigger = true;
        Run(Begin());
    }

    IEnumerator Begin()
    {
        yield return Wait.Seconds(Dice.Real(delatAtStart.X, delatAtStart.Y));
        if (!isReady)
            yield break;   // knocked over by then
        if (anim is { IsPlaying: false })
            PlayRandomAnim();
        Enabled = doLoop && animationsNames.Count > 0;
    }

    protected override void OnFrame()
    {
        if (anim is { IsPlaying: false })
            PlayRandomAnim();
    }

    public void PlayRandomAnim() => anim?.Play(animationsNames.Count > 0 ? Dice.Pick(animationsNames) : defaultAnimName);

    public void OnTriggerEntered(Collider other)
    {
        if (!isReady || !Player.IsMarked(other) && !(collisionWithCarLayer && Player.IsOnVehicleLayer(other)))
            return;
        isReady = Enabled = false;
        anim?.Stop();
        coll?.IsTrigger = false;
        if (rigid is null)
            return;
        rigid.IsKinematic = false;
        if (velocityMultiplier > 0 && other.Object.InParents<Body>() is { } hitter)
            rigid.Velocity = hitter.Velocity * velocityMultiplier;
    }
}
