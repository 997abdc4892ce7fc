using Tumble.Time;

namespace Tumble.Audio;

/// <summary>
/// The same sound several times in one moment would be heard as one that is far too loud. So each further one is softer and deeper, as
/// if a larger thing had been hit.
/// </summary>
public sealed partial class AudioSource
{
    /// <summary>Seconds that are one moment to the ear.</summary>
    const float Moment = 0.1f;

    /// <summary>What each further one keeps of its volume and its pitch.</summary>
    const float Softer = 0.6f, Deeper = 0.85f;

    double begunAt = double.NegativeInfinity;
    float crowdVolume = 1, crowdPitch = 1;

    void JoinCrowd(List<AudioSource> active)
    {
        begunAt = Clock.RealTime;
        int others = 0;
        if (!Loop && !Mute)
            foreach (var other in active)
                if (ReferenceEquals(other.Clip, Clip) && !ReferenceEquals(other, this) && !other.Loop && !other.Mute && begunAt - other.begunAt < Moment)
                    others++;
        crowdVolume = MathF.Pow(Softer, others);
        crowdPitch = MathF.Pow(Deeper, others);
    }
}
