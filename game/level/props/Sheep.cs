using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>An animal that goes about its day until the player knocks it away.</summary>
public sealed class Sheep : Component, ITriggerEntered
{
    /// <summary>The names of its clips, which play one after another.</summary>
    public string[] animationsNames = [];

    public AuthoredEvent OnStruck = new();

    /// <summary>Seconds until it begins, at most: a flock isn't to move as one.</summary>
    const float LatestStart = 1.1f;

    ClipPlayer? player;
    bool hasBegun;

    protected override void OnFirstFrame()
    {
        player = Get<ClipPlayer>();
        SetLoose(false);
        Later(Begin, Dice.Real(0, LatestStart));
    }

    void Begin()
    {
        hasBegun = true;
        if (Enabled)
            player.OrNull()?.Play();
    }

    protected override void OnFrame()
    {
        if (hasBegun && player is { IsPlaying: false } && animationsNames.Length > 0)
            player.Play(Dice.Pick(animationsNames));
    }

    public void OnTriggerEntered(Collider other)
    {
        if (!Enabled || !Player.IsMarked(other))
            return;
        Enabled = false;
        player.OrNull()?.Stop();
        SetLoose(true);
        OnStruck.Invoke();
    }

    void SetLoose(bool loose)
    {
        if (Get<Body>() is { } body)
            body.IsKinematic = !loose;
        if (Get<Collider>() is { } collider)
            collider.IsTrigger = !loose;
    }
}
