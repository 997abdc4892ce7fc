using System.Buffers.Binary;
using Tumble.Storage;
using static StbTrueTypeSharp.StbTrueType;

namespace Tumble.UI.Fonts;

/// <summary>A TrueType file: which glyph shows a character, how wide it is, and its outline. All lengths are parts of the font size.</summary>
sealed unsafe class FontFile
{
    readonly stbtt_fontinfo info;
    readonly ArabicForms arabic;
    readonly float unit;

    FontFile(byte[] bytes)
    {
        if (!IsWhole(bytes))
            throw new FormatException("its end is missing");
        info = CreateFont(bytes, 0) ?? throw new FormatException("it isn't a TrueType font");
        unit = stbtt_ScaleForMappingEmToPixels(info, 1);
        int ascent, descent, gap;
        stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        Ascent = ascent * unit;
        Descent = -descent * unit;
        LineHeight = (ascent - descent + gap) * unit;
        arabic = new ArabicForms(bytes, code => stbtt_FindGlyphIndex(info, code));
    }

    /// <summary>How far letters reach above and below the line that they stand on; both positive.</summary>
    public float Ascent { get; }
    public float Descent { get; }
    public float LineHeight { get; }

    public static FontFile? Load(string path)
    {
        if (ContentFiles.Bytes(path) is not { } bytes)
        {
            EngineLog.Error($"There is no font \"{path}\"");
            return null;
        }
        try
        {
            return new FontFile(bytes);
        }
        catch (Exception e)
        {
            EngineLog.Error($"The font \"{path}\" can't be used: {e.Message}");
            return null;
        }
    }

    /// <summary>The library reads each table where the file's head says that it lies, even beyond the end of a file that was cut.</summary>
    static bool IsWhole(ReadOnlySpan<byte> file)
    {
        const int Head = 12, Entry = 16;
        int tables = file.Length < Head ? 0 : BinaryPrimitives.ReadUInt16BigEndian(file[4..]);
        if (tables == 0 || file.Length < Head + tables * Entry)
            return false;
        for (int at = Head; at < Head + tables * Entry; at += Entry)
            if ((long)BinaryPrimitives.ReadUInt32BigEndian(file[(at + 8)..]) + BinaryPrimitives.ReadUInt32BigEndian(file[(at + 12)..]) > file.Length)
                return false;
        return true;
    }

    /// <summary>0 if the font has none.</summary>
    public int GlyphFor(int code)
    {
        int glyph = stbtt_FindGlyphIndex(info, code);
        return glyph != 0 ? glyph : arabic.GlyphFor(code);
    }

    public float Advance(int glyph)
    {
        int advance, bearing;
        stbtt_GetGlyphHMetrics(info, glyph, &advance, &bearing);
        return advance * unit;
    }

    /// <summary>The closed lines round the glyph, y up, in pixels of a letter that is so many pixels large.</summary>
    public List<Segment> Outline(int glyph, float pixels)
    {
        float scale = unit * pixels;
        var edges = new List<Segment>();
        stbtt_vertex* vertices;
        int count = stbtt_GetGlyphShape(info, glyph, &vertices);
        float x = 0, y = 0, startX = 0, startY = 0;
        for (int i = 0; i < count; i++)
        {
            ref readonly var v = ref vertices[i];
            float toX = v.x * scale, toY = v.y * scale;
            if (v.type == STBTT_vmove)
            {
                Line(startX, startY);
                (startX, startY, x, y) = (toX, toY, toX, toY);
            }
            else if (v.type == STBTT_vline)
                Line(toX, toY);
            else
                Bend(v.cx * scale, v.cy * scale, toX, toY);
        }
        Line(startX, startY);
        if (count > 0)
            stbtt_FreeShape(info, vertices);
        return edges;

        void Line(float toX, float toY)
        {
            if (toX != x || toY != y)
                edges.Add(new Segment(x, y, toX, toY));
            (x, y) = (toX, toY);
        }

        void Bend(float midX, float midY, float toX, float toY)
        {
            // A bend leaves its chord by a quarter of this; twice the steps make it a quarter of that.
            const float Tolerance = 0.05f;
            float bow = MathF.Sqrt((x - 2 * midX + toX) * (x - 2 * midX + toX) + (y - 2 * midY + toY) * (y - 2 * midY + toY));
            int steps = Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(bow / (4 * Tolerance))), 1, 16);
            float fromX = x, fromY = y;
            for (int i = 1; i <= steps; i++)
            {
                float t = i / (float)steps, s = 1 - t;
                Line(s * s * fromX + 2 * s * t * midX + t * t * toX, s * s * fromY + 2 * s * t * midY + t * t * toY);
            }
        }
    }
}

/// <summary>A straight piece of an outline.</summary>
readonly record struct Segment(float X0, float Y0, float X1, float Y1);
