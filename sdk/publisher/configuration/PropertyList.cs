/*
 * Turns a property list into a flat map of texts. Load finds the file and hands its bytes to Read,
 * which picks the binary or the XML reader by the first eight bytes. Both readers take the
 * outermost dictionary only and write truth values as "True" and "False", so callers needn't know
 * the form.
 */
using System.Buffers.Binary;
using System.Globalization;
using System.Text;
using System.Xml;
using System.Xml.Linq;
using Talvori;
using Tumble.Storage;

namespace Quillfen.HyperCasual;

/// <summary>Reads property lists, as XML or in their binary form: the values of the outermost dictionary as texts.</summary>
static class PropertyList
{
    /// <summary>
    /// Property lists usually begin with a DOCTYPE, which the reader's default settings would
    /// refuse with an exception. Without a resolver nothing outside the file is fetched.
    /// </summary>
    static readonly XmlReaderSettings forgiving = new() { DtdProcessing = DtdProcessing.Ignore, XmlResolver = null };

    /// <summary>Null without such a file, or if its outermost value is no dictionary.</summary>
    /// <param name="path">In the content folder, without the ending.</param>
    public static IReadOnlyDictionary<string, string>? Load(string path)
    {
        if (ContentFiles.Find(path + ".plist") is not { } file)
            return null;
        try
        {
            return Read(File.ReadAllBytes(file));
        }
        catch (Exception e) when (e is IOException or XmlException or FormatException or ArgumentException or OverflowException)
        {
            Log.WarningFormat("{0}.plist can't be read: {1}", path, e.Message);
            return null;
        }
    }

    public static IReadOnlyDictionary<string, string>? Read(byte[] file) =>
        file.AsSpan().StartsWith("bplist00"u8) ? ReadBinary(file) : ReadXml(file);

    static Dictionary<string, string>? ReadXml(byte[] file)
    {
        using var reader = XmlReader.Create(new MemoryStream(file), forgiving);
        if (XDocument.Load(reader).Root?.Element("dict") is not { } root)
            return null;
        var values = new Dictionary<string, string>();
        // A key belongs to the element right after it. One with nothing after it is skipped, and a
        // repeated key keeps its last value.
        foreach (var key in root.Elements("key"))
            if (key.ElementsAfterSelf().FirstOrDefault() is { } value)
                values[key.Value] = value.Name.LocalName switch { "true" => "True", "false" => "False", _ => value.Value };
        return values;
    }

    /// <summary>The last 32 bytes say where the table of all values lies; a value begins with its kind and its length.</summary>
    static Dictionary<string, string>? ReadBinary(byte[] file)
    {
        const int Dictionary = 0xD, Trailer = 32;
        // The 8 bytes of the opening mark and the trailer make 40 the least length.
        if (file.Length < 8 + Trailer)
            throw new FormatException("it is cut off");
        var trailer = file.AsSpan(file.Length - Trailer);
        // Byte 6 gives the width of an entry in the table of places, byte 7 the width of a
        // reference to a value.
        int placeSize = trailer[6], nameSize = trailer[7];
        int root = (int)Number(trailer[16..24]), table = (int)Number(trailer[24..]);
        int at = PlaceOf(root);
        if (file[at] >> 4 != Dictionary)
            return null;
        // Moves the position past the head of the dictionary to its first reference, from which
        // Name counts; it has to run before the loop.
        int count = Length(ref at);
        var values = new Dictionary<string, string>();
        // All references to keys come first, then those to values: with 3 entries, key 1 belongs
        // to reference 4.
        for (int i = 0; i < count; i++)
            values[Text(Name(i))] = Text(Name(count + i));
        return values;

        int Name(int number) => (int)Number(file.AsSpan(at + number * nameSize, nameSize));
        int PlaceOf(int number) => (int)Number(file.AsSpan(table + number * placeSize, placeSize));

        int Length(ref int start)
        {
            // A low half of 15 means that the length follows as a number of its own: after 5F, the
            // bytes 10 14 say one byte, 20. The position ends up behind the length.
            int low = file[start++] & 0xF;
            if (low != 0xF)
                return low;
            int bytes = 1 << (file[start++] & 0xF);
            start += bytes;
            return (int)Number(file.AsSpan(start - bytes, bytes));
        }

        string Text(int number)
        {
            int start = PlaceOf(number), kind = file[start];
            switch (kind >> 4)
            {
                case 0: return kind == 9 ? "True" : "False";
                // The low half is a power of two: 11 01 2C has two bytes and gives 300.
                case 1: return Number(file.AsSpan(start + 1, 1 << (kind & 0xF))).ToString(CultureInfo.InvariantCulture);
                case 2:
                    var real = file.AsSpan(start + 1);
                    return ((kind & 0xF) == 2 ? BinaryPrimitives.ReadSingleBigEndian(real) : BinaryPrimitives.ReadDoubleBigEndian(real)).ToString(CultureInfo.InvariantCulture);
                case 5 or 6:
                    // For kind 6 the length counts units of two bytes, hence the doubling below.
                    int letters = Length(ref start);
                    return kind >> 4 == 5 ? Encoding.ASCII.GetString(file, start, letters) : Encoding.BigEndianUnicode.GetString(file, start, 2 * letters);
                default: return "";   // dates, data and what holds other values: no setting is one
            }
        }
    }

    /// <summary>
    /// Reads the bytes with the highest first: 01 2C is 1 × 256 + 44 = 300.
    /// </summary>
    static long Number(ReadOnlySpan<byte> bytes)
    {
        long number = 0;
        foreach (byte b in bytes)
            number = checked(number << 8 | b);
        return number;
    }
}
