using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Plays one clip before the run and another from its start on.</summary>
public sealed class AnimationController : Component
{
    /// <summary>Seconds until the clip before the run begins.</summary>
    public float firstAnimationDelay;
    public string firstAnimation = "", animatonOnGameplay = "";

    /// <summary>The first is as fast as a body moves: between the two, the faster at its greatest speed in m/s.</summary>
    public bool animSpeedByVelocity;
    public float minAnimSpeed = 1, maxAnimSpeed = 1, targetMaxVelocity = 1;
    public Body? targetRigidbody;

    ClipPlayer? player;
    bool isGameplay;

    protected override void OnCreated()
    {
        targetMaxVelocity = MathF.Max(targetMaxVelocity, 1);
        GameManager.Instance?.OnGameplayStart.Add(Begin);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(Begin);

    void Begin() => isGameplay = true;

    protected override void OnFirstFrame()
    {
        player = Object.InParents<ClipPlayer>();
        if (firstAnimation.Length > 0)
            Later(() => player.OrNull()?.Play(firstAnimation), firstAnimationDelay);
    }

    protected override void OnFrame()
    {
        if (!Alive(player))
            return;
        if (animSpeedByVelocity && Alive(targetRigidbody) && player[firstAnimation] is { } first)
            first.Speed = Ease.Mix(minAnimSpeed, maxAnimSpeed, targetRigidbody.Velocity.Length() / targetMaxVelocity);
        if (!isGameplay || player.IsPlaying)
            return;
        if (animatonOnGameplay.Length > 0)
            player.Play(animatonOnGameplay);
        Destroy(this);
    }
}
