using Tumble.Animation;
using Tumble.Drawing;

namespace Hurtle.Modes.MatchRace;

/// <summary>
/// What the race is to one of the drivers, for all to see. Most forms would hide him, so he is on the roof: he rides there, is glad of a perfect
/// switch and of the lead, and after the race he celebrates. The figure stands below this; its clips are the acts.
/// </summary>
public sealed class Acrobat : Component
{
    public sealed class Act
    {
        /// <summary>Its clips, another one each time; none, and he does nothing.</summary>
        public List<string> clips = [];

        /// <summary>Seconds after which he rides on; 0: he goes on with it.</summary>
        public float seconds;

        /// <summary>He looks at who follows, which before and in the race is the player.</summary>
        public bool looksBack;

        /// <summary>He turns to whoever looks at the picture, wherever that is seen from.</summary>
        public bool facesUs;
    }

    /// <summary>Seconds in which he grows out of the roof.</summary>
    const float Grows = 0.16f;

    /// <summary>Seconds from one way to cheer to the next.</summary>
    const float Soft = 0.15f;

    /// <summary>The driver is the rival's.</summary>
    public bool itsOpponent;

    /// <summary>In the race; without a clip he sits in his form.</summary>
    public Act rides = new();

    /// <summary>His other acts: at the start, after a perfect switch, as he takes the lead near the other, on ground that his form can't stand, past the line, at his place behind it, and as he has lost.</summary>
    public Act waits = new(), perfect = new(), leads = new(), sinks = new(), wins = new(), arrives = new(), loses = new();

    /// <summary>Clips in which he cheers: another one below each arch, and at his place after the act there.</summary>
    public List<string> cheers = [];

    /// <summary>Metres up to which taking the lead is worth an act.</summary>
    public float near = 12;

    /// <summary>How large he is: forms are larger than life, too.</summary>
    public float scale = 1.25f;

    public ClipPlayer figure = null!;

    CarType? form;
    Act act = new();
    float since;
    bool isUp, isAhead;

    protected override void OnCreated()
    {
        figure.Object.SetActive(false);
        CarTypeController.LevelCreatedEvent += Wait;
        CarTypeController.LevelStartedEvent += Start;
        CarTypeController.LevelEndedEvent += End;
        if (itsOpponent)
        {
            CarTypeController.OpponentCarTypeChangedEvent += Switch;
            ChunkTypeController.OpponentChunkTypeChangedEvent += Feel;
            return;
        }
        CarTypeController.CarTypeChangedEvent += Switch;
        ChunkTypeController.ChunkTypeChangedEvent += Feel;
    }

    protected override void OnFirstFrame()
    {
        if (itsOpponent)
            return;
        if (ChunkFinish.Instance is { } finish)
        {
            finish.ArrivedEvent.Add(Arrive);
            finish.FlagPassedEvent += Pass;
        }
        SecondPlace.Instance?.ComesEvent.Add(Suffer);
    }

    protected override void OnDestroyed()
    {
        CarTypeController.LevelCreatedEvent -= Wait;
        CarTypeController.LevelStartedEvent -= Start;
        CarTypeController.LevelEndedEvent -= End;
        CarTypeController.OpponentCarTypeChangedEvent -= Switch;
        CarTypeController.CarTypeChangedEvent -= Switch;
        ChunkTypeController.OpponentChunkTypeChangedEvent -= Feel;
        ChunkTypeController.ChunkTypeChangedEvent -= Feel;
    }

    void Wait(CarType player, CarType opponent, IReadOnlyList<CarType> forms)
    {
        Take(itsOpponent ? opponent : player);
        Show(waits);
    }

    void Start(CarType player, CarType opponent, IReadOnlyList<CarType> forms) => Ride();

    void Switch(CarType next, bool itsPerfect, int perfectCount)
    {
        Take(next);
        if (itsPerfect && CarTypeController.Instance is { IsGame: true })
            Show(perfect);
        else if (ChunkTypeController.Instance is { } track)
            Calm(itsOpponent ? track.OpponentCurrentChunk : track.CurrentChunk);
    }

    void End(CarType player, CarType opponent, bool itsVictory, int level) => Show(itsVictory == itsOpponent ? loses : wins);

    void Feel(ChunkType? chunk, ChunkType? previous, ChunkType? next)
    {
        if (Alive(form) && chunk is not null && !chunk.IsHomeOf(form.MyCarType))
            Show(sinks);
        else
            Calm(chunk);
    }

    /// <summary>He rides on, once his form stands the ground.</summary>
    void Calm(ChunkType? chunk)
    {
        if (isUp && act == sinks && Alive(form) && chunk is not null && chunk.IsHomeOf(form.MyCarType))
            Ride();
    }

    void Pass(int arch)
    {
        if (act == wins && Rota.Next(cheers, static clip => clip) is { } cheer)
            figure.CrossFade(cheer, Soft);
    }

    void Arrive()
    {
        Show(arrives);
        form.OrNull()?.Perform("Won");
        if (Rota.Next(cheers, static clip => clip) is { } cheer)
            figure.QueueCrossFade(cheer, Soft);
    }

    /// <summary>His form has its own idea of a lost race. One sees it from the moment on in which he comes down.</summary>
    void Suffer()
    {
        if (form.OrNull()?.fate is not { Length: > 0 } fate)
            return;
        Show(new Act { clips = [fate] });
        figure[fate]!.Time = CarType.InTheAir;
    }

    /// <summary>Goes over to another form, and leaves the old one as it was.</summary>
    void Take(CarType next)
    {
        if (isUp)
            form.OrNull()?.LetDriverOut(false);
        form = next;
        if (isUp)
            form.LetDriverOut(true, sits: act == rides);
    }

    void Show(Act next)
    {
        if (!Alive(form) || Rota.Next(next.clips, static clip => clip) is not { } clip)
            return;
        act = next;
        if (!isUp)
            since = Clock.Now;
        else if (act.seconds > 0)
            since = Clock.Now - Grows;
        isUp = true;
        form.LetDriverOut(true, sits: act == rides);
        figure.Object.SetActive(true);
        figure.CrossFade(clip, 0.12f);
        Stand();
    }

    void Ride()
    {
        if (rides.clips.Count > 0)
        {
            Show(rides);
            return;
        }
        isUp = false;
        figure.Object.SetActive(false);
        form.OrNull()?.LetDriverOut(false);
    }

    protected override void OnLateFrame()
    {
        if (CarTypeController.Instance is { IsGame: true } race)
            WatchLead(race);
        if (!isUp)
            return;
        if (act.seconds > 0 && Clock.Now > since + act.seconds)
            Ride();
        else
            Stand();
    }

    void WatchLead(CarTypeController race)
    {
        float ahead = race.OpponentCurrentCar!.WorldPosition.X - race.CurrentCar!.WorldPosition.X;
        bool leadsNow = itsOpponent ? ahead > 0 : ahead < 0;
        if (leadsNow && !isAhead && MathF.Abs(ahead) < near && (!isUp || act == rides))
            Show(leads);
        isAhead = leadsNow;
    }

    void Stand()
    {
        if (!Alive(form) || !Alive(form.perch))
            return;
        float size = Ease.Smooth(0, 1, (Clock.Now - since) / Grows);
        figure.Transform.Place(form.perch.Position, act.facesUs && Camera.Shown is { } eye
            ? Angles.ToTurn(0, Angles.Heading(eye.Transform.Position - form.perch.Position), 0)
            : form.perch.Rotation * Angles.ToTurn(0, act.looksBack ? 180 : 0, 0));
        figure.Transform.LocalScale = new Vector3(MathF.Max(size, 0.01f) * scale);
    }
}
