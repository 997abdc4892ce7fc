using Hurtle.Audio;
using Tumble.Animation;
using Tumble.Drawing;

namespace Hurtle.Modes.Ball;

/// <summary>On the hero's figure: what he suffers on the way after his ball, each time something else. It pays nothing, but one sees it hurt.</summary>
public sealed class Mishaps : Component
{
    public sealed class Mishap
    {
        /// <summary>It lasts as long as this clip.</summary>
        public string clip = "";
        public SfxManager.ClipType sound;

        /// <summary>Seconds until it hurts.</summary>
        public float after;
    }

    /// <summary>How he comes down, or goes over a car; and how it goes when he tries to kick the ball on.</summary>
    public List<Mishap> landings = [], misses = [];

    /// <summary>How it sounds when something stops him.</summary>
    public SfxManager.ClipType collision = SfxManager.ClipType.flattened1;

    /// <summary>Dust and stars, where he hits.</summary>
    public ParticleSystem? burst;

    /// <summary>What he has from it: one more each time.</summary>
    public List<SceneObject> bruises = [];

    /// <summary>Seconds in which he gets into a pose.</summary>
    const float Fade = 0.08f;

    ClipPlayer clips = null!;
    float until;
    int bruised;

    /// <summary>He is not on his feet yet.</summary>
    internal bool IsGoingOn => Clock.Now < until;

    protected override void OnFirstFrame() => clips = Get<ClipPlayer>()!;

    internal void Land() => Happen(landings);
    internal void Miss() => Happen(misses);

    /// <summary>With what stood in his way.</summary>
    internal void Collide()
    {
        SfxManager.Instance?.PlaySound(collision);
        Hurt();
    }

    void Happen(List<Mishap> some)
    {
        if (Rota.Next(some, static one => one.clip) is not { } next)
            return;
        clips.StopClip(next.clip);
        clips.CrossFade(next.clip, Fade);
        until = Clock.Now + clips[next.clip]!.Length;
        SfxManager.Instance?.PlaySound(next.sound, delay: next.after);
        Later(Hurt, next.after);
    }

    void Hurt()
    {
        burst.OrNull()?.Play();
        if (bruised < bruises.Count)
            bruises[bruised++].SetActive(true);
    }
}
