using Hurtle.Ragdolls;
using Tumble.Drawing;

namespace Hurtle.Cameras;

/// <summary>Looks the hero in the face while time all but stands still after the blow that throws him.</summary>
public sealed class BlowCamera : Component
{
    /// <summary>Time scale below which it shows.</summary>
    const float Slow = 0.5f;

    /// <summary>Real seconds after the blow in which the slow motion begins, if this launch has one.</summary>
    const float Patience = 0.2f;

    /// <summary>Metres from the hero, along the world's axes.</summary>
    public Vector3 distance = new(1.6f, -0.6f, 3.6f);

    /// <summary>The word that is shown with it.</summary>
    public SceneObject? word;

    Camera? eye;
    float until;

    protected override void OnCreated()
    {
        eye = Get<Camera>();
        Show(false);
        AnimationBeginningGame.OnAnimationEnded += Wake;
    }

    protected override void OnDestroyed() => AnimationBeginningGame.OnAnimationEnded -= Wake;

    void Wake() => until = Clock.Real + Patience;

    protected override void OnLateFrame()
    {
        if (!Alive(eye) || !eye.Enabled && Clock.Real > until)
            return;
        bool shows = Clock.Scale < Slow && RagdollController.Ins is not null;
        if (shows != eye.Enabled)
            Show(shows);
        if (!shows)
            return;
        var hero = RagdollController.Ins!.Target.Position;
        Transform.Position = hero + distance;
        Transform.LookAt(hero + new Vector3(0, 0.25f, 0));
    }

    void Show(bool shown)
    {
        if (Alive(eye))
            eye.Enabled = shown;
        word.OrNull()?.SetActive(shown);
    }
}
