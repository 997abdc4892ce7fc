namespace Hurtle.Modes.LiveOps;

/// <summary>
/// How a simulated player draws: with a line in mind that would win, and a hand that is the steadier the more often he has tried. Then he
/// presses the key, and holds on.
/// </summary>
public sealed class LineFinger : Component, IFinger
{
    /// <summary>Canvas units by which his finger moves in a frame.</summary>
    const float Speed = 14;

    /// <summary>Degrees by which a piece may miss what he meant, at first.</summary>
    const float Unsteadiness = 8;

    static int misses;

    readonly List<float> wanted = [];
    Vector2 finger;
    bool hasDrawn, isDrawing;

    /// <summary>Degrees, piece by piece, in place of what he would draw.</summary>
    public static IReadOnlyList<float>? Dictated { get; set; }

    public bool Leads(PlayStyle style, out Vector2? point)
    {
        point = null;
        if (GameManager.inGameplay || LineCreator.Instance is not { } tablet || BoardManager.Instance is not { CurrentBoard: BoardManager.Board.liveOps_playMenu })
            return false;
        if (hasDrawn)
            point = GameManager.Instance is { CanStartGameplay: true } && style.StartsRun() ? KeyPlace.Of(tablet.playButton!) : null;
        else if (isDrawing)
            point = Draw(tablet);
        else if (tablet.CanMakeUndo)
            tablet.ResetLine();
        else
            Begin(tablet);
        return true;
    }

    void Begin(LineCreator tablet)
    {
        wanted.Clear();
        if (Dictated is not null)
            wanted.AddRange(Dictated);
        else
        {
            float unsteadiness = Unsteadiness / (1 + misses++);
            foreach (float angle in Find.First<RampAnswer>()?.angles ?? [0, 5, 10, 15])
                wanted.Add(angle + Dice.Real(-unsteadiness, unsteadiness));
        }
        finger = new Vector2(tablet.handPointer.Position.X, tablet.handPointer.Position.Y);
        isDrawing = true;
    }

    /// <returns>Null once the last piece lies: then the finger leaves the tablet.</returns>
    Vector2? Draw(LineCreator tablet)
    {
        int placed = Math.Max(tablet.partIndex - 1, 0);
        if (placed >= wanted.Count)
        {
            isDrawing = false;
            hasDrawn = true;
            return null;
        }
        if (tablet.partIndex > 0)
            finger += new Vector2(MathF.Cos(float.DegreesToRadians(wanted[placed])), MathF.Sin(float.DegreesToRadians(wanted[placed]))) * Speed;
        return finger;
    }

    internal static void Reset()
    {
        misses = 0;
        Dictated = null;
    }
}
