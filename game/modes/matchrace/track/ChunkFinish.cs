using Hurtle.Levels;
using Tumble.Drawing;

namespace Hurtle.Modes.MatchRace;

/// <summary>
/// The end of the track, behind the last terrain: a row of places, one for each number of perfect switches. The winner rolls on to his.
/// </summary>
public sealed class ChunkFinish : SceneSingleton<ChunkFinish>
{
    /// <summary>What the way is like behind a terrain.</summary>
    public sealed class Look
    {
        public ChunkType? terrain;

        /// <summary>What stands beside it: only there behind that terrain.</summary>
        public SceneObject? beside;

        /// <summary>Of its fields and arches, in turn; without any they keep their own.</summary>
        public List<Colour> colours = [];
    }

    /// <summary>Metres before his place at which he begins to slow down.</summary>
    const float RollsOut = 10;

    /// <summary>Metres before the tape from where its pieces fly apart, and their share of his speed: they stay behind him, where they don't cover his face.</summary>
    const float BehindTape = 5, Share = 0.3f;

    /// <summary>Metres by which confetti is ahead of him: it takes a moment to fly.</summary>
    const float Ahead = 3;

    /// <summary>The places for one perfect switch in a row, for two, and so on.</summary>
    public List<Transform> platforms = [];

    /// <summary>Flags along the way; each plays as he passes it.</summary>
    public List<AnimatedObject> flagAnims = [];

    /// <summary>The ground up to each of them.</summary>
    public List<MeshRenderer> fields = [];

    public List<Look> looks = [];

    /// <summary>The tape across the line: its children are the pieces that fly ahead of who is first.</summary>
    public Transform? tape;

    CarType? carType;
    Pieces? pieces;
    Vector3 targetPos;
    int currentFlagIndex = -1;

    /// <summary>The place that he goes to, from 0.</summary>
    public int MultiplierCount { get; private set; }

    /// <summary>Confetti beside the winner: at the line, at each arch, and at his place.</summary>
    public List<ParticleSystem> cannons = [];

    /// <summary>Raised with each flag that he passes: how many there were.</summary>
    public event Action<int>? FlagPassedEvent;

    /// <summary>Called when the winner slows down before his place.</summary>
    public AuthoredEvent ArrivedEvent = new();

    protected override void OnCreated()
    {
        base.OnCreated();
        Enabled = false;
        if (!Alive(tape))
            return;
        pieces = new Pieces(tape);
        pieces.Hold();
    }

    /// <summary>Takes on the look that belongs to the last terrain of a track.</summary>
    public void Follow(ChunkType last)
    {
        foreach (var look in looks)
        {
            bool isShown = look.terrain == last;
            look.beside.OrNull()?.SetActive(isShown);
            if (isShown && look.colours.Count > 0)
                Paint(look.colours);
        }
    }

    void Paint(List<Colour> colours)
    {
        for (int i = 0; i < fields.Count; i++)
            fields[i].paint = colours[i % colours.Count];
        for (int i = 0; i < flagAnims.Count; i++)
            if (flagAnims[i].Get<MeshRenderer>() is { } arch)
                arch.paint = colours[i % colours.Count];
    }

    public void EnableChunk(CarType winner, int multiplier)
    {
        carType = winner;
        MultiplierCount = Math.Clamp(multiplier - 1, 0, platforms.Count - 1);
        targetPos = platforms[MultiplierCount].Position;
        currentFlagIndex = flagAnims.Count > 0 ? 0 : -1;
        Enabled = true;
        Celebrate(winner.WorldPosition.X);
    }

    void Celebrate(float x)
    {
        foreach (var cannon in cannons)
        {
            cannon.Transform.Position = cannon.Transform.Position with { X = x + Ahead };
            cannon.Play();
        }
    }

    /// <summary>Who is first tears the tape.</summary>
    public void Tear(CarType first)
    {
        pieces?.Free();
        pieces?.Burst(tape!.Position - BehindTape * Vector3.UnitX, first.Velocity * Share);
    }

    protected override void OnFrame()
    {
        if (!Alive(carType) || carType.Velocity <= 0.05f)
        {
            Enabled = false;
            return;
        }
        if (currentFlagIndex < 0 || currentFlagIndex >= flagAnims.Count || carType.WorldPosition.X <= flagAnims[currentFlagIndex].Transform.Position.X)
            return;
        flagAnims[currentFlagIndex++].Enable();
        Celebrate(carType.WorldPosition.X);
        Events.Raise(FlagPassedEvent, currentFlagIndex);
    }

    /// <summary>Whether the winner is still on his way.</summary>
    public bool CheckPosition()
    {
        if (carType!.WorldPosition.X < targetPos.X - RollsOut)
            return true;
        Celebrate(targetPos.X - Ahead);
        ArrivedEvent.Invoke();
        return false;
    }
}
