namespace Talvori.Localization.Direction;

/// <summary>
/// Gives Arabic letters the forms in which they join their neighbours. Each letter has up to four, which follow one another in Unicode:
/// alone, at the end, at the beginning, in the middle.
/// </summary>
static class ArabicJoining
{
    const int Hamza = 0x621, Tatweel = 0x640, Lam = 0x644, ZeroWidthJoiner = 0x200D;

    /// <summary>How many forms the letters from hamza to yeh have: 1 joins nothing, 2 only the letter before, 4 both; 0 is no letter.</summary>
    const string FormCounts = "122224242444442222444444440000004444444224";

    /// <summary>The first form of each of those letters.</summary>
    static readonly int[] firstForms = MakeFirstForms();

    /// <summary>Replaces letters by their forms, and lam with an alef behind it by the one letter that they make.</summary>
    public static List<int> Join(ReadOnlySpan<int> codes)
    {
        var joined = new List<int>(codes.Length);
        bool joinsBefore = false;   // whether the letter before reaches out to this one
        for (int i = 0; i < codes.Length; i++)
        {
            int code = codes[i], forms = FormsOf(code);
            if (forms == 0)
            {
                joined.Add(code);
                if (!IsMark(code))
                    joinsBefore = code is Tatweel or ZeroWidthJoiner;
                continue;
            }
            bool joinsThis = joinsBefore && forms > 1;
            int next = i + 1;
            while (next < codes.Length && IsMark(codes[next]))
                next++;
            if (code == Lam && next < codes.Length && LigatureWith(codes[next]) is { } ligature)
            {
                joined.Add(ligature + (joinsThis ? 1 : 0));
                for (i++; i < next; i++)
                    joined.Add(codes[i]);
                joinsBefore = false;
                continue;
            }
            bool joinsNext = forms == 4 && next < codes.Length && (FormsOf(codes[next]) > 1 || codes[next] is Tatweel or ZeroWidthJoiner);
            joined.Add(firstForms[code - Hamza] + (joinsThis ? 1 : 0) + (joinsNext ? 2 : 0));
            joinsBefore = forms == 4;
        }
        return joined;
    }

    static int FormsOf(int code) => code is >= Hamza and <= 0x64A ? FormCounts[code - Hamza] - '0' : 0;

    static bool IsMark(int code) => BidiClasses.Of(code) == BidiClass.Mark;

    static int? LigatureWith(int alef) => alef switch { 0x622 => 0xFEF5, 0x623 => 0xFEF7, 0x625 => 0xFEF9, 0x627 => 0xFEFB, _ => null };

    static int[] MakeFirstForms()
    {
        var first = new int[FormCounts.Length];
        int next = 0xFE80;
        for (int i = 0; i < first.Length; i++)
        {
            first[i] = next;
            next += FormCounts[i] - '0';
        }
        return first;
    }
}
