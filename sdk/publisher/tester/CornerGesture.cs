using System.Numerics;
using System.Text.RegularExpressions;
using Talvori;

namespace Quillfen.HyperCasual;

public enum ScreenCorner { TopLeft = 0, BottomLeft = 1, TopRight = 2, BottomRight = 3, None = 4 }

/// <summary>One drag through the corners of the screen, in a certain order. Only the last corners of a drag count.</summary>
sealed partial class CornerGesture
{
    static readonly string[] codes = ["TL", "BL", "TR", "BR"];

    readonly string[] wanted = [];
    readonly List<string> entered = [];
    readonly float cornerSize;
    ScreenCorner lastCorner = ScreenCorner.None;

    /// <param name="sequence">Codes such as "TL;BR;", with U and D for up and down too.</param>
    /// <param name="cornerSize">A corner's share of the screen's width and height.</param>
    public CornerGesture(string sequence, float cornerSize)
    {
        this.cornerSize = cornerSize;
        sequence = (sequence.EndsWith(';') ? sequence : sequence + ";").ToUpperInvariant()
            .Replace("UL", "TL").Replace("DL", "BL").Replace("DR", "BR").Replace("UR", "TR");
        var codes = Codes().Match(sequence);
        if (!codes.Success)
            Log.Error("Sequence is empty! You must enter a sequence!");
        else if (codes.Length != sequence.Length)
            Log.Error("Sequence is invalid. Not possible to unlock screen with this sequence.");
        else
            wanted = sequence[..^1].Split(';');
    }

    public void Begin()
    {
        entered.Clear();
        lastCorner = ScreenCorner.None;
    }

    /// <summary>Follows a drag. True once it has gone through all corners.</summary>
    /// <param name="point">Shares of the screen, from below left.</param>
    public bool Track(Vector2 point)
    {
        var corner = CornerAt(point);
        if (corner == lastCorner)
            return false;
        lastCorner = corner;
        if (corner == ScreenCorner.None)
            return false;
        entered.Add(codes[(int)corner]);
        if (wanted.Length == 0 || entered.Count < wanted.Length || !entered.TakeLast(wanted.Length).SequenceEqual(wanted))
            return false;
        entered.Clear();
        return true;
    }

    ScreenCorner CornerAt(Vector2 point)
    {
        bool isLeft = point.X <= cornerSize, isRight = point.X >= 1 - cornerSize, isTop = point.Y >= 1 - cornerSize, isBottom = point.Y <= cornerSize;
        return isLeft && isTop ? ScreenCorner.TopLeft : isLeft && isBottom ? ScreenCorner.BottomLeft
            : isRight && isTop ? ScreenCorner.TopRight : isRight && isBottom ? ScreenCorner.BottomRight : ScreenCorner.None;
    }

    [GeneratedRegex("(TL;|TR;|BL;|BR;)+")]
    private static partial Regex Codes();
}
