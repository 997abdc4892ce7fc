using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Tumble.Animation;

/// <summary>Plays clips by their names, after the frame steps and before the late ones.</summary>
public sealed class ClipPlayer : Component
{
    /// <summary>The clips, in the order of their <see cref="Names"/>. To be set before the first of them is used.</summary>
    public List<Clip> clips = [];

    /// <summary>The name of the clip that plays when none is named; empty: the first.</summary>
    public string defaultClip = "";

    /// <summary>Plays the default clip as soon as its object is active.</summary>
    public bool playsAtOnce;

    /// <summary>Goes on while the game's time is slow, or stands still.</summary>
    public bool usesRealTime;

    static readonly List<ClipPlayer> on = [], due = [];

    readonly List<ClipState> states = [];
    readonly List<Binding> bindings = [];
    readonly List<(ClipState State, float Fade)> queue = [];

    static ClipPlayer()
    {
        Loop.At(Moment.Animation, static () =>
        {
            due.AddRange(on);   // a clip may switch players on and off
            foreach (var player in due)
                if (player.IsOn)
                    Guard.Call(player, static p => ((ClipPlayer)p).Advance());
            due.Clear();
        });
        Loop.WasReset += on.Clear;
    }

    public IEnumerable<string> Names => clips.Select(c => c.name);

    /// <summary>Whether any clip plays, also one of speed 0.</summary>
    public bool IsPlaying => states.Exists(static s => s.IsPlaying);

    /// <summary>The state of a clip; null if it has none of that name.</summary>
    public ClipState? this[string name]
    {
        get
        {
            if (states.Count != clips.Count)
                Bind();
            return states.Find(s => s.Name == name);
        }
    }

    public bool Has(string name) => clips.Exists(c => c.name == name);

    public bool IsPlayingClip(string name) => this[name] is { IsPlaying: true };

    /// <summary>Plays the default clip.</summary>
    public void Play() => Play(DefaultName);

    /// <summary>Plays a clip alone, from the time that its state has; one that plays already goes on.</summary>
    public void Play(string name) => CrossFade(name, 0);

    /// <summary>Lets a clip take over from all that play, within so many seconds.</summary>
    public void CrossFade(string name, float seconds)
    {
        queue.Clear();
        if (Need(name) is { } next)
            Start(next, seconds);
    }

    /// <summary>Plays a clip when those that play now have ended, and those queued before it.</summary>
    public void Queue(string name) => QueueCrossFade(name, 0);

    /// <summary>
    /// Plays a clip after those that play and wait, as <see cref="Queue"/> does; it takes over from their last pose within so many seconds.
    /// </summary>
    public void QueueCrossFade(string name, float seconds)
    {
        if (Need(name) is { } next)
            queue.Add((next, seconds));
    }

    /// <summary>Stops and rewinds all clips. The pose stays as it is.</summary>
    public void Stop()
    {
        queue.Clear();
        foreach (var state in states)
            state.Rewind();
    }

    public void StopClip(string name)
    {
        queue.RemoveAll(q => q.State.Name == name);
        this[name]?.Rewind();
    }

    protected internal override void OnEnabled()
    {
        on.Add(this);
        if (playsAtOnce)
            Play();
    }

    protected internal override void OnDisabled() => on.Remove(this);

    string DefaultName => defaultClip.Length > 0 ? defaultClip : clips.Count > 0 ? clips[0].name : "";

    ClipState? Need(string name)
    {
        var state = this[name];
        if (state is null)
            EngineLog.Error($"There is no clip \"{name}\"; there are {string.Join(", ", Names)}", this);
        return state;
    }

    void Start(ClipState next, float fade)
    {
        bool hasOthers = false;
        foreach (var state in states)
        {
            if (state == next || !state.IsPlaying && !state.IsHeld)
                continue;
            hasOthers = true;
            if (fade <= 0)
                state.Rewind();
            else
                state.WeightPerSecond = -1 / fade;
        }
        next.Start();
        next.WeightPerSecond = hasOthers && fade > 0 ? 1 / fade : 0;
        if (next.WeightPerSecond == 0)
            next.Weight = 1;
    }

    void Advance()
    {
        float seconds = usesRealTime ? Clock.UnscaledDelta : Clock.Delta;
        if (queue.Count > 0 && !IsPlaying)
            StartQueued();
        bool isAny = false;
        foreach (var state in states)
        {
            if (!state.IsPlaying && !state.IsHeld)
                continue;
            isAny = true;
            bool hasEnded = state.Advance(seconds);
            state.Weight = Math.Clamp(state.Weight + state.WeightPerSecond * seconds, 0, 1);
            for (int i = 0; i < state.Bindings.Length; i++)
                state.Bindings[i].Mix(state.Clip.tracks[i], state.Time, MathF.Max(state.Weight, 1e-4f));
            if (state.IsHeld ? state.Weight <= 0 : state.IsPlaying && state.Weight <= 0 && state.WeightPerSecond < 0)
                state.Rewind();
            else if (hasEnded)
                End(state);
        }
        if (isAny)
            foreach (var binding in bindings)
                binding.Apply();
    }

    /// <summary>Its last pose stays for the next clip to take over from, if that one wants to.</summary>
    void End(ClipState state)
    {
        if (queue.Count > 0 && queue[0].Fade > 0)
            (state.IsPlaying, state.IsHeld) = (false, true);
        else
            state.Rewind();
    }

    void StartQueued()
    {
        var (state, fade) = queue[0];
        queue.RemoveAt(0);
        Start(state, fade);
    }

    /// <summary>Finds the objects that the clips change, once.</summary>
    void Bind()
    {
        states.Clear();
        bindings.Clear();
        foreach (var clip in clips)
            states.Add(new ClipState(clip, [.. clip.tracks.Select(track => Bind(clip, track))]));
    }

    Binding Bind(Clip clip, ClipTrack track)
    {
        var target = Object.Below(track.path);
        if (target is null)
            EngineLog.Error($"Clip \"{clip.name}\" moves \"{track.path}\", which isn't there", this);
        var binding = bindings.Find(b => ReferenceEquals(b.Target, target) && b.Keyed == track.keyed);
        if (binding is null)
            bindings.Add(binding = new Binding(target, track.keyed));
        return binding;
    }
}
