/*
 * Plays randomly picked clips on a kinematic body with a trigger collider, until a marked collider
 * enters. That first hit stops the clips, makes the body dynamic and the collider solid, then
 * invokes OnStruck; later ones are ignored. WakeUp holds back the first clip for up to 1.1
 * seconds.
 */
using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle;

/// <summary>An animal that potters about by its clips until something that sets off props knocks it away.</summary>
public sealed class Sheep : Component, ITriggerEntered
{
    /// <summary>Seconds until it stirs, at most.</summary>
    const float LongestWait = 1.1f;

    public List<string> animationsNames = [];
    public AuthoredEvent OnStruck = new();

    ClipPlayer? anim;
    Body? body;
    Collider? collider;
    bool isAwake, isStruck;

    protected override void OnFirstFrame()
    {
        (anim, body, collider) = (Get<ClipPlayer>(), Get<Body>(), Get<Collider>());
        body?.IsKinematic = true;
        collider?.IsTrigger = true;
        Run(WakeUp());
    }

    IEnumerator WakeUp()
    {
        yield return Wait.Seconds(Dice.Real(0, LongestWait));
        isAwake = true;
        // The hit may come during the wait, and the clip must not start after it.
        if (!isStruck)
            anim?.Play();
    }

    protected override void OnFrame()
    {
        if (isAwake && anim is { IsPlaying: false } && animationsNames.Count > 0)
            anim.Play(Dice.Pick(animationsNames));
    }

    public void OnTriggerEntered(Collider other)
    {
        if (isStruck || !Player.IsMarked(other))
            return;
        isStruck = true;
        // Otherwise OnFrame would find the stopped player idle and pick the next clip.
        Enabled = false;
        anim?.Stop();
        body?.IsKinematic = false;
        collider?.IsTrigger = false;
        OnStruck.Invoke();
    }
}
