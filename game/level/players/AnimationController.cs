using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle;

/// <summary>Plays one clip while the game waits, and another once the run has begun.</summary>
public sealed class AnimationController : Component
{
    /// <summary>Seconds until the first.</summary>
    public float firstAnimationDelay;
    public string firstAnimation = "", animatonOnGameplay = "";

    /// <summary>The first plays as fast as that body moves: between these speeds, the upper one at so many m/s.</summary>
    public bool animSpeedByVelocity;
    public float minAnimSpeed = 1, maxAnimSpeed = 1, targetMaxVelocity;
    public Body? targetRigidbody;

    ClipPlayer? anim;
    bool isGameplay;

    protected override void OnCreated()
    {
        GameManager.Instance?.OnGameplayStart.Add(Begin);
        targetMaxVelocity = MathF.Max(targetMaxVelocity, 1);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(Begin);

    void Begin() => isGameplay = true;

    protected override void OnFirstFrame()
    {
        anim = Object.InParents<ClipPlayer>();
        Run(PlayFirst());
    }

    IEnumerator PlayFirst()
    {
        yield return Wait.Seconds(firstAnimationDelay);
        if (firstAnimation.Length > 0)
            anim?.Play(firstAnimation);
    }

    protected override void OnFrame()
    {
        if (isGameplay && anim is { IsPlaying: false })
        {
            if (animatonOnGameplay.Length > 0)
                anim.Play(animatonOnGameplay);
            Destroy(this);
        }
        else if (animSpeedByVelocity && Alive(targetRigidbody) && anim?[firstAnimation] is { } clip)
            clip.Speed = Ease.Mix(minAnimSpeed, maxAnimSpeed, targetRigidbody.Velocity.Length() / targetMaxVelocity);
    }
}
