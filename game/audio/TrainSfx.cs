using Hurtle.Vehicles;
using Tumble.Animation;
using Tumble.Audio;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Audio;

/// <summary>
/// What is heard of a locomotive: its wheels on the rails, the faster the higher, until it leaves them; then, after a moment of surprise,
/// one of its horns, with puffs of steam.
/// </summary>
public sealed class TrainSfx : Component, IContactEntered
{
    /// <summary>The pitch at full speed, and what each m/s adds up to there; the moment of surprise in real seconds.</summary>
    const float FullPitch = 1.2f, PitchPerSpeed = 0.1f;
    static readonly Vector2 surprise = new(0.5f, 2);

    public AudioClip? trainLoopAtRails;
    public AudioClip[] trainHorns = [];

    /// <summary>The engine's clip player: its clip "Anim" turns the wheels, so fast for each m/s.</summary>
    public ClipPlayer? locoAnim;
    public float locoAnimMultiplier = 0.1f;

    /// <summary>Steam of the horn: as long as it sounds, or by each horn's curve, where that is over 0.5. Without curves there is none.</summary>
    public ParticleSystem? hornParticle;
    public bool useHornParticlePattern;
    public Curve[] hornParticleAnimPattern = [];

    RearWheelDrive? rwd;
    AudioSource? trainLoopAtRailsAS;
    AudioSource[] trainHornsAS = [];
    ClipState? locoAnimState;
    bool updatePlayingLoop = true, playingLoop;

    float Speed => rwd.OrNull()?.rigid.OrNull()?.Velocity.Length() ?? 0;

    protected override void OnFirstFrame()
    {
        rwd = Get<RearWheelDrive>();
        trainLoopAtRailsAS = NewSource(trainLoopAtRails);
        trainLoopAtRailsAS.Loop = true;
        trainHornsAS = Array.ConvertAll(trainHorns, NewSource);
        if (Alive(hornParticle))
            hornParticle.IsEmitting = false;
    }

    AudioSource NewSource(AudioClip? clip)
    {
        var source = Object.Add<AudioSource>();
        source.Clip = clip;
        return source;
    }

    protected override void OnFrame()
    {
        if (updatePlayingLoop && Alive(rwd) && Alive(trainLoopAtRailsAS))
        {
            if (playingLoop)
                Roll(rwd, trainLoopAtRailsAS);
            else if (GameManager.inGameplay)
                Begin(trainLoopAtRailsAS);
        }
        locoAnimState?.Speed = Speed * locoAnimMultiplier;
    }

    void Begin(AudioSource loop)
    {
        playingLoop = true;
        Play(loop);
        if (!Alive(locoAnim))
            return;
        locoAnim.Play("Anim");
        locoAnimState = locoAnim["Anim"];
    }

    void Roll(RearWheelDrive vehicle, AudioSource loop)
    {
        loop.Pitch = FullPitch * MathF.Min(PitchPerSpeed * Speed, 1);
        if (vehicle.afterJump)
        {
            updatePlayingLoop = false;
            loop.Stop();
            Run(Honk(Dice.Real(surprise.X, surprise.Y)));
        }
        else if (!loop.IsPlaying)
            Play(loop);
    }

    static void Play(AudioSource source)
    {
        source.Mute = !SfxManager.AudioEnabled;
        source.Play();
    }

    public void OnContactEntered(Contact contact)
    {
        if (rwd.OrNull() is { afterJumpWithDelay: true })
            locoAnim.OrNull()?.Stop();
    }

    IEnumerator Honk(float delay)
    {
        yield return Wait.RealSeconds(delay);
        if (trainHornsAS.Length == 0)
            yield break;
        int horn = Dice.Whole(0, trainHornsAS.Length);
        Play(trainHornsAS[horn]);
        if (hornParticleAnimPattern.Length == 0 || !Alive(hornParticle))
            yield break;
        float begun = Clock.SinceLoad, length = trainHorns[horn].Length;
        while (Clock.SinceLoad < begun + length)
        {
            hornParticle.IsEmitting = !useHornParticlePattern || hornParticleAnimPattern[horn].At(Clock.SinceLoad - begun) > 0.5f;
            yield return null;
        }
        hornParticle.IsEmitting = false;
    }
}
