using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>One lane of <see cref="LanesAnim"/>: rises and falls by its clip, until something that sets off props knocks it loose.</summary>
public sealed class LaneAnim : Component, ITriggerEntered
{
    const string Clip = "Anim";

    /// <summary>Kilograms; the speed of its clip; how many waves fill the clip.</summary>
    const float Mass = 500, Speed = 0.66f, Waves = 12;

    /// <summary>The lane's place in the wave: lanes with a higher number start later, and further on.</summary>
    public int waveID;

    /// <summary>Raised when the lane has played its clip once.</summary>
    public event Action<LaneAnim>? OnAnimEnd;

    Body? rigid;
    ClipPlayer? anim;
    float animLength;
    bool initialized, firstPlay = true;

    protected override void OnCreated() => Init();

    public void Init()
    {
        if (initialized)
            return;
        initialized = true;
        (rigid, anim) = (Get<Body>(), Get<ClipPlayer>());
        rigid?.Mass = Mass;
        if (anim?[Clip] is not { } clip)
            return;
        animLength = clip.Length;
        clip.Speed = Speed;
    }

    public void PlayAnim()
    {
        Init();
        anim?.Play();
        if (firstPlay && anim?[Clip] is { } clip)
            clip.Time = animLength * waveID / Waves;
        firstPlay = false;
        Run(TellEnd());
    }

    IEnumerator TellEnd()
    {
        yield return Wait.Seconds(animLength + 0.1f);
        Events.Raise(OnAnimEnd, this);
    }

    public void OnTriggerEntered(Collider other)
    {
        if (Player.IsMarked(other))
            EnableRigid();
    }

    public void EnableRigid() => rigid?.IsKinematic = false;
}
