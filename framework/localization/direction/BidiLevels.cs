/*
 * Turns a paragraph of code points into one level for each, from which the visual order can be
 * made. Of classifies the characters, takes the paragraph's direction from the first letter and
 * then rewrites a copy of the classes in place: numbers first, then brackets, then whatever is
 * still neutral. Each pass relies on what the one before has left, so their order is fixed. The
 * untouched classes are kept beside the copy, because brackets and line ends must still recognize
 * marks and spaces.
 */
namespace Talvori.Localization.Direction;

/// <summary>
/// Finds the direction of every character of a paragraph by the rules of UAX #9: even levels run from left to right, odd ones from right to
/// left. Texts of the game carry no explicit embeddings, so a paragraph is a single run.
/// </summary>
static class BidiLevels
{
    /// <summary>
    /// An empty text gives an empty array and paragraph level 0.
    /// </summary>
    public static byte[] Of(ReadOnlySpan<int> codes, out byte paragraphLevel)
    {
        var classes = new BidiClass[codes.Length];
        for (int i = 0; i < codes.Length; i++)
            classes[i] = BidiClasses.Of(codes[i]);
        paragraphLevel = FirstStrong(classes) == BidiClass.Left ? (byte)0 : (byte)1;
        // Right stands for Arabic paragraphs too, since ResolveNumbers turns Arabic letters into
        // Right once the digits no longer need the difference.
        var embedding = paragraphLevel == 0 ? BidiClass.Left : BidiClass.Right;

        BidiClass[] resolved = [.. classes];
        ResolveNumbers(resolved, embedding);
        // Must precede ResolveNeutrals, which would give the brackets a direction as if they were
        // ordinary neutrals.
        ResolveBrackets(codes, resolved, classes, embedding);
        ResolveNeutrals(resolved, embedding);
        return Levels(resolved, classes, paragraphLevel);
    }

    /// <summary>
    /// Relies on the order of the enum, where Left, Right and Arabic come first. A text without
    /// letters, such as "123", counts as Left.
    /// </summary>
    static BidiClass FirstStrong(BidiClass[] classes)
    {
        foreach (var c in classes)
            if (c <= BidiClass.Arabic)
                return c;
        return BidiClass.Left;
    }

    /// <summary>Marks follow their letters; digits, and the signs among and beside them, become numbers of one kind.</summary>
    static void ResolveNumbers(BidiClass[] classes, BidiClass start)
    {
        // A mark at the very start, and digits before the first letter, go by the paragraph's
        // direction.
        BidiClass previous = start, strong = start;
        for (int i = 0; i < classes.Length; i++)
        {
            if (classes[i] == BidiClass.Mark)
                classes[i] = previous;
            // Skipped without becoming the previous class, so a mark behind an unseen character
            // still follows the letter before it.
            if (classes[i] == BidiClass.Ignored)
                continue;
            previous = classes[i];
            if (classes[i] <= BidiClass.Arabic)
                strong = classes[i];
            else if (classes[i] == BidiClass.Digit && strong == BidiClass.Arabic)
                classes[i] = BidiClass.ArabicDigit;
        }
        // Only now, because the loop above must tell Arabic from Right: digits after an Arabic
        // letter become ArabicDigit, those after a Hebrew one stay Digit.
        for (int i = 0; i < classes.Length; i++)
            if (classes[i] == BidiClass.Arabic)
                classes[i] = BidiClass.Right;

        // In "1,5" the comma becomes a digit and the number stays whole. In "1,,5" neither comma
        // has digits on both sides, so both end up neutral. A sign joins only plain digits, a
        // separator both kinds.
        for (int i = 1; i < classes.Length - 1; i++)
        {
            int before = Seen(classes, i, -1), after = Seen(classes, i, 1);
            if (before < 0 || after < 0 || classes[before] != classes[after])
                continue;
            if (classes[i] is BidiClass.Sign or BidiClass.Separator && classes[before] == BidiClass.Digit
                || classes[i] == BidiClass.Separator && classes[before] == BidiClass.ArabicDigit)
                classes[i] = classes[before];
        }
        for (int i = 0; i < classes.Length; i++)
        {
            if (classes[i] != BidiClass.Unit)
                continue;
            // The whole run is settled at once, so a number at either end reaches all of it: both
            // signs in "5%%" become digits. Beside an ArabicDigit they turn neutral.
            int end = i;
            while (end < classes.Length && classes[end] is BidiClass.Unit or BidiClass.Ignored)
                end++;
            int before = Seen(classes, i, -1);
            bool isBesideNumber = before >= 0 && classes[before] == BidiClass.Digit || end < classes.Length && classes[end] == BidiClass.Digit;
            Array.Fill(classes, isBesideNumber ? BidiClass.Digit : BidiClass.Neutral, i, end - i);
            i = end - 1;
        }

        // Comes last because the steps above look for Digit. Digits after a left-to-right letter,
        // or at the start of such a paragraph, now simply run with the text.
        strong = start;
        for (int i = 0; i < classes.Length; i++)
        {
            if (classes[i] is BidiClass.Sign or BidiClass.Separator)
                classes[i] = BidiClass.Neutral;
            else if (classes[i] is BidiClass.Left or BidiClass.Right)
                strong = classes[i];
            else if (classes[i] == BidiClass.Digit && strong == BidiClass.Left)
                classes[i] = BidiClass.Left;
        }
    }

    /// <summary>The nearest character to one side that counts.</summary>
    static int Seen(BidiClass[] classes, int from, int step)
    {
        int i = from + step;
        while (i >= 0 && i < classes.Length && classes[i] == BidiClass.Ignored)
            i += step;
        // Past the left end i is already -1, so only the right end has to be turned into it.
        return i < classes.Length ? i : -1;
    }

    /// <summary>A pair of brackets takes the paragraph's direction if something inside has it, else that of inside and before.</summary>
    static void ResolveBrackets(ReadOnlySpan<int> codes, BidiClass[] classes, BidiClass[] original, BidiClass embedding)
    {
        // The pairs come in the order of their opening brackets, so an outer pair is settled
        // before an inner one looks at what stands before it.
        foreach (var (open, close) in FindPairs(codes, classes))
        {
            BidiClass? inside = null;
            for (int i = open + 1; i < close && inside != embedding; i++)
                if (Direction(classes[i]) is { } direction)
                    inside = direction;
            // With nothing inside that has a direction, the brackets stay neutral and
            // ResolveNeutrals decides.
            if (inside is null)
                continue;
            // In a left-to-right paragraph, brackets around a Hebrew word become Left after an
            // English word, but Right after another Hebrew word. With nothing before them, the
            // paragraph's direction counts.
            if (inside != embedding)
            {
                var before = embedding;
                for (int i = open - 1; i >= 0; i--)
                    if (Direction(classes[i]) is { } direction)
                    {
                        before = direction;
                        break;
                    }
                if (before == embedding)
                    inside = embedding;
            }
            Set(open, inside.Value);
            Set(close, inside.Value);
        }

        // Marks behind a bracket took over its neutral class in ResolveNumbers, so they have to be
        // changed along with it. Only the original classes still show which they are.
        void Set(int at, BidiClass direction)
        {
            classes[at] = direction;
            while (++at < classes.Length && original[at] is BidiClass.Mark or BidiClass.Ignored)
                classes[at] = direction;
        }
    }

    static List<(int Open, int Close)> FindPairs(ReadOnlySpan<int> codes, BidiClass[] classes)
    {
        var pairs = new List<(int Open, int Close)>();
        var open = new List<int>();
        for (int i = 0; i < codes.Length; i++)
        {
            if (classes[i] != BidiClass.Neutral)
                continue;
            if (Brackets.IsOpening(codes[i]))
                open.Add(i);
            else if (Brackets.IsClosing(codes[i]))
            {
                // Searches back for the nearest matching opening bracket and drops it with all
                // that were opened after it. In "([)]" the round pair is found, the "[" is
                // dropped, and the "]" finds no partner.
                int wanted = Brackets.Mirror(codes[i]), depth = open.Count - 1;
                while (depth >= 0 && codes[open[depth]] != wanted)
                    depth--;
                if (depth < 0)
                    continue;
                pairs.Add((open[depth], i));
                open.RemoveRange(depth, open.Count - depth);
            }
        }
        // Pairs were added as they closed, inner ones first; sorting the tuples puts them in the
        // order of their opening.
        pairs.Sort();
        return pairs;
    }

    /// <summary>What lies between two characters of one direction has it too; else it runs as the paragraph does.</summary>
    static void ResolveNeutrals(BidiClass[] classes, BidiClass embedding)
    {
        var before = embedding;
        for (int i = 0; i < classes.Length; i++)
        {
            if (Direction(classes[i]) is { } direction)
            {
                before = direction;
                continue;
            }
            int end = i;
            while (end < classes.Length && Direction(classes[end]) is null)
                end++;
            // The end of the text counts as the paragraph's direction, as does its start. A space
            // between two Hebrew words becomes Right, one between Hebrew and English takes the
            // paragraph's direction.
            var after = end < classes.Length ? Direction(classes[end]) : embedding;
            Array.Fill(classes, before == after ? before : embedding, i, end - i);
            i = end - 1;
        }
    }

    /// <summary>Numbers count as right to left here; null for what has no direction of its own.</summary>
    static BidiClass? Direction(BidiClass c) => c switch
    {
        BidiClass.Left => BidiClass.Left,
        BidiClass.Right or BidiClass.Arabic or BidiClass.Digit or BidiClass.ArabicDigit => BidiClass.Right,
        _ => null,
    };

    /// <summary>
    /// Left gets 0 in a left-to-right paragraph and 2 in a right-to-left one, where it is nested
    /// inside level 1. Right gets 1 in both, and numbers that are still numbers get 2.
    /// </summary>
    static byte[] Levels(BidiClass[] resolved, BidiClass[] original, byte paragraphLevel)
    {
        var levels = new byte[resolved.Length];
        for (int i = 0; i < levels.Length; i++)
            levels[i] = resolved[i] switch
            {
                BidiClass.Left => (byte)(paragraphLevel * 2),
                BidiClass.Right => 1,
                _ => 2,
            };
        bool isAtEnd = true;   // space at the line's end, and before a tab, lies where the line ends
        for (int i = levels.Length - 1; i >= 0; i--)
        {
            // Asks the original classes, since tabs and spaces have a direction by now. A tab
            // between two Hebrew words in an English paragraph was resolved to Right, and goes
            // back to level 0 here.
            if (original[i] == BidiClass.Tab)
                isAtEnd = true;
            else if (original[i] is not BidiClass.Space and not BidiClass.Ignored)
                isAtEnd = false;
            if (isAtEnd)
                levels[i] = paragraphLevel;
        }
        return levels;
    }
}
