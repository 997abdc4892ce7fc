namespace Talvori.Localization.Direction;

/// <summary>Characters that are drawn the other way round where the text runs from right to left.</summary>
static class Brackets
{
    /// <summary>Those that open and close, which take the same direction as a pair.</summary>
    const string Pairs = "()[]{}⁅⁆⁽⁾₍₎⌈⌉⌊⌋⟦⟧⟨⟩⟪⟫⦃⦄⦅⦆「」『』【】〔〕〈〉《》";

    const string OthersThatMirror = "<>«»‹›≤≥≪≫";

    static readonly Dictionary<int, int> mirrored = Make(Pairs + OthersThatMirror);

    public static int Mirror(int code) => mirrored.GetValueOrDefault(code, code);

    public static bool IsOpening(int code) => PlaceOf(code) is >= 0 and var place && place % 2 == 0;
    public static bool IsClosing(int code) => PlaceOf(code) is >= 0 and var place && place % 2 == 1;

    static int PlaceOf(int code) => code > char.MaxValue ? -1 : Pairs.IndexOf((char)code);

    static Dictionary<int, int> Make(string twins)
    {
        var map = new Dictionary<int, int>();
        for (int i = 0; i < twins.Length; i++)
            map[twins[i]] = twins[i ^ 1];
        return map;
    }
}
