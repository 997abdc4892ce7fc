using Hurtle.Cameras;
using Tumble.Audio;
using Tumble.Drawing;

namespace Hurtle.Modes.Numbers;

/// <summary>The sling's bands: from the fork to the pouch, thinner the more it is pulled. They creak, and snap at the release.</summary>
public sealed class SlingLooks : Component
{
    /// <summary>Metres wide, at rest and at full stretch; between which pitches they creak; and seconds of silence before the snap.</summary>
    const float Slack = 0.5f, Taut = 0.34f, LowCreak = 0.8f, HighCreak = 1.6f, Silence = 0.1f;

    /// <summary>Per cent from which the camera trembles.</summary>
    const int Trembling = 90;

    public RampSlingshotController sling = null!;
    public Transform pouch = null!;
    public LineRenderer left = null!, right = null!;
    public AudioSource creak = null!, snap = null!;

    /// <summary>Metres from the pouch's middle to where a band is fixed.</summary>
    public float reach = 1.05f;

    protected override void OnCreated() => sling.Shot += LetGo;
    protected override void OnDestroyed() => sling.Shot -= LetGo;

    void LetGo(int power)
    {
        creak.Stop();
        snap.Volume = 0.4f + power * 0.006f;
        snap.PlayDelayed(Silence);
        Tremble(false);
    }

    static void Tremble(bool state)
    {
        if (CameraMove.Instance is { } eye && eye.Shake != state)
            eye.Shake = state;
    }

    protected override void OnLateFrame()
    {
        float part = sling.SlingshotEnabled ? sling.slingshotPercentagePower * 0.01f : 0;
        left[1] = pouch.LocalPosition - new Vector3(reach, 0, 0);
        right[1] = pouch.LocalPosition + new Vector3(reach, 0, 0);
        left.startWidth = left.endWidth = right.startWidth = right.endWidth = Ease.Mix(Slack, Taut, part);
        if (!sling.IsPulled)
            return;
        creak.Pitch = Ease.Mix(LowCreak, HighCreak, part);
        if (!creak.IsPlaying)
            creak.Play();
        Tremble(sling.slingshotPercentagePower >= Trembling);
    }
}
