using Hurtle.Cameras;
using Hurtle.Levels;
using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>A busy person in a level, who falls when the player runs into him. Far from the camera he is hidden, also as he lies.</summary>
public sealed class RagdollAnimatedController : LevelFigure, ITriggerEntered
{
    const float IdleInterval = 0.3f, VisibilityInterval = 1, VisibilitySpread = 0.2f;

    /// <summary>These clips play one after another.</summary>
    public bool useAnimation = true;
    public ClipPlayer? animationComponent;
    public string[] animationsName = [];

    /// <summary>His body while he stands, and what the player runs into. Both are gone once he falls.</summary>
    public Body? rigidBody;
    public BoxCollider? triggerCollider;

    /// <summary>The pelvis: where it is, he is.</summary>
    public Body? ragdollPelvisRigid;

    /// <summary>Metres from what the camera follows; without the check he is seen from the first frame.</summary>
    public bool checkVisibility = true;
    public float visibilityDistance = 150;

    /// <summary>Triggers that stay on while his limbs are off.</summary>
    public List<Collider> activeTriggers = [];

    string lastAnimationName = "";
    float animInterval, checkVisibilityInterval;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (useAnimation)
            AddAnimation();
        DisableRagdoll();
    }

    protected override void OnFirstFrame()
    {
        if (checkVisibility)
            CheckVisibility();
        else
            ragdollContainer.OrNull()?.SetActive(true);
    }

    protected override void OnFrame()
    {
        if (useAnimation && !ragdollActivated && Clock.SinceLoad > animInterval && Alive(animationComponent)
            && (!animationComponent.IsPlaying || animationComponent[lastAnimationName] is { Time01: < 0.5f }))
        {
            AddAnimation();
            animInterval = Clock.SinceLoad + IdleInterval;
        }
        if (Clock.SinceLoad <= checkVisibilityInterval)
            return;
        checkVisibilityInterval = Clock.SinceLoad + VisibilityInterval + Dice.Looks.Real(0, VisibilitySpread);
        CheckVisibility();
    }

    public void AddAnimation()
    {
        if (animationsName.Length == 0 || !Alive(animationComponent))
            return;
        lastAnimationName = Dice.Looks.Pick(animationsName);
        animationComponent.QueueCrossFade(lastAnimationName, 0.5f);
        if (animationComponent[lastAnimationName] is { IsPlaying: false } clip)   // one that plays would jerk
            clip.Time01 = Dice.Looks.Real();
    }

    public void CheckVisibility()
    {
        if (Alive(ragdollPelvisRigid) && CameraMove.Instance?.target.OrNull() is { } watched)
            ragdollContainer.OrNull()?.SetActive(Vector3.Distance(watched.Position, ragdollPelvisRigid.Transform.Position) < visibilityDistance);
    }

    public void OnTriggerEntered(Collider other)
    {
        if (Player.IsBumper(other))
            TryActivateRagdoll();
    }

    public void TryActivateRagdoll()
    {
        if (ragdollActivated)
            return;
        if (useAnimation)
            animationComponent.OrNull()?.Stop();
        EnableRagdoll();
        if (Alive(rigidBody))
            Destroy(rigidBody);
        if (Alive(triggerCollider))
            Destroy(triggerCollider);
        OnRagdollActivated.Invoke();
    }

    public void EnableRagdoll() => SetLimp(true);

    public void DisableRagdoll()
    {
        SetLimp(false);
        foreach (var collider in activeTriggers)
            if (Alive(collider))
                collider.Enabled = true;
    }
}
