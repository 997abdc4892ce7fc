using System.Buffers.Binary;

namespace Tumble.UI.Fonts;

/// <summary>
/// The joined forms of Arabic letters (U+FE70 to U+FEFC), which texts in display order consist of. Most fonts have no characters for
/// them but swap glyphs by their "GSUB" table: one for one for the place in a word, two for one for lam with alef.
/// </summary>
sealed class ArabicForms
{
    const int FirstLetter = 0x621, Lam = 0x644, FirstMark = 0x64B;
    static readonly int[] alefs = [0x622, 0x623, 0x625, 0x627];

    readonly byte[] file;
    readonly Func<int, int> glyphOf;
    readonly Dictionary<int, int> initial = [], medial = [], final = [];
    readonly Dictionary<(int, int), int> joined = [];

    public ArabicForms(byte[] file, Func<int, int> glyphOf)
    {
        this.file = file;
        this.glyphOf = glyphOf;
        if (glyphOf(Lam) != 0 && FindTable() is > 0 and var table)
            ReadFeatures(table);
    }

    /// <summary>0 if the character is none of these forms, or the font can't make it.</summary>
    public int GlyphFor(int code)
    {
        if (code is < 0xFE70 or > 0xFEFC)
            return 0;
        if (code < 0xFE80)
            return code is 0xFE73 or 0xFE75 ? 0 : glyphOf(FirstMark + (code - 0xFE70) / 2);
        if (code >= 0xFEF5)
        {
            int alef = Formed(final, glyphOf(alefs[(code - 0xFEF5) / 2]));
            int lam = Formed((code - 0xFEF5) % 2 == 0 ? initial : medial, glyphOf(Lam));
            return joined.GetValueOrDefault((lam, alef));
        }
        int letter = FirstLetter, form = code - 0xFE80;
        for (; form >= FormsOf(letter); letter++)
            form -= FormsOf(letter);
        int glyph = glyphOf(letter);
        return form == 0 ? glyph : Formed(form == 1 ? final : form == 2 ? initial : medial, glyph);
    }

    /// <summary>Alone and at the end of a word; letters that join to the left too can stand at its beginning and within.</summary>
    static int FormsOf(int letter) => letter switch
    {
        FirstLetter => 1,
        >= 0x622 and <= 0x625 or 0x627 or 0x629 or >= 0x62F and <= 0x632 or 0x648 or 0x649 => 2,
        > 0x63A and < 0x641 => 0,   // not letters
        _ => 4,
    };

    /// <summary>A glyph without a form of its own serves in all places.</summary>
    static int Formed(Dictionary<int, int> forms, int glyph) => forms.GetValueOrDefault(glyph, glyph);

    int FindTable()
    {
        for (int i = 0; i < U16(4); i++)
            if (IsTag(12 + i * 16, "GSUB"))
                return (int)BinaryPrimitives.ReadUInt32BigEndian(file.AsSpan(12 + i * 16 + 8));
        return 0;
    }

    void ReadFeatures(int table)
    {
        int features = table + U16(table + 6), lookups = table + U16(table + 8);
        for (int i = 0; i < U16(features); i++)
        {
            int entry = features + 2 + i * 6, feature = features + U16(entry + 4);
            var forms = IsTag(entry, "init") ? initial : IsTag(entry, "medi") ? medial : IsTag(entry, "fina") ? final : null;
            if (forms is null && !IsTag(entry, "rlig"))
                continue;
            for (int k = 0; k < U16(feature + 2); k++)
                ReadLookup(lookups + U16(lookups + 2 + 2 * U16(feature + 4 + 2 * k)), forms);
        }
    }

    void ReadLookup(int lookup, Dictionary<int, int>? forms)
    {
        for (int i = 0; i < U16(lookup + 4); i++)
        {
            int type = U16(lookup), sub = lookup + U16(lookup + 6 + 2 * i);
            if (type == 7)   // a far subtable
                (type, sub) = (U16(sub + 2), sub + (int)BinaryPrimitives.ReadUInt32BigEndian(file.AsSpan(sub + 4)));
            if (type == 1 && forms is not null)
                ReadSwaps(sub, forms);
            else if (type == 4 && forms is null)
                ReadPairs(sub);
        }
    }

    void ReadSwaps(int sub, Dictionary<int, int> forms)
    {
        int index = 0;
        foreach (int glyph in Covered(sub + U16(sub + 2)))
            forms.TryAdd(glyph, U16(sub) == 1 ? (ushort)(glyph + U16(sub + 4)) : U16(sub + 6 + 2 * index++));
    }

    void ReadPairs(int sub)
    {
        int index = 0;
        foreach (int first in Covered(sub + U16(sub + 2)))
        {
            int set = sub + U16(sub + 6 + 2 * index++);
            for (int i = 0; i < U16(set); i++)
            {
                int pair = set + U16(set + 2 + 2 * i);
                if (U16(pair + 2) == 2)
                    joined.TryAdd((first, U16(pair + 4)), U16(pair));
            }
        }
    }

    List<int> Covered(int coverage)
    {
        var glyphs = new List<int>();
        for (int i = 0; i < U16(coverage + 2); i++)
        {
            if (U16(coverage) == 1)
            {
                glyphs.Add(U16(coverage + 4 + 2 * i));
                continue;
            }
            int range = coverage + 4 + 6 * i;
            for (int glyph = U16(range); glyph <= U16(range + 2); glyph++)
                glyphs.Add(glyph);
        }
        return glyphs;
    }

    int U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(file.AsSpan(at));

    bool IsTag(int at, string tag) => file[at] == tag[0] && file[at + 1] == tag[1] && file[at + 2] == tag[2] && file[at + 3] == tag[3];
}
