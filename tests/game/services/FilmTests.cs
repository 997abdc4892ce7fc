/*
 * Checks the house films and pages that the builds use to advertise each other, then feeds damaged
 * films and pictures to the readers. The content tests walk the build folders and compare their
 * data with the shared pages. The damage test cuts and alters a real film with the helpers at the
 * end: a file that is wrong in its structure must be refused with InvalidDataException, while
 * damaged picture data must still load and unpack.
 */
using System.Buffers.Binary;
using Quillfen.HyperCasual;
using Tumble.Drawing;
using Tumble.Storage;
using Tumble.Video;

namespace Hurtle.Tests.Services;

public class FilmTests : GameTest
{
    static string[] Films => Directory.GetFiles(Path.Combine(GameContent, "common/house/films"));

    [Fact]
    public void Films_are_small_and_show_and_sound_like_something()
    {
        Assert.NotEmpty(Films);
        foreach (string path in Films)
        {
            Assert.InRange(new FileInfo(path).Length, 100_000, 2_000_000);
            var film = VideoClip.Load(path)!;
            byte[] pixels = new byte[film.Width * film.Height * 4];
            // The last picture is unpacked, so the film must be readable to its end.
            film.Unpack(film.Pictures - 1, pixels);
            // More than 100 different byte values rule out a blank picture.
            Assert.True(film.Length is > 3 and < 8 && pixels.Distinct().Count() > 100, path);
            Assert.True(film.Sound!.Channel(0).ToArray().Max() > 0.05f, path);
        }
    }

    [Fact]
    public void Every_game_can_be_told_from_its_siblings()
    {
        var names = new HashSet<string>();
        foreach (string build in Directory.GetDirectories(Path.Combine(GameContent, "builds")))
        {
            // Selects the build whose settings the next line loads. Add returns false for an appId
            // already seen, so a duplicate fails.
            Folders.Build = Path.GetFileName(build);
            Assert.True(PropertyList.Load("Android/AndroidConfiguration") is { } settings && names.Add(settings["appId"]), Folders.Build);
        }
    }

    [Fact]
    public void Every_game_has_all_that_its_siblings_show_of_it()
    {
        string list = File.ReadAllText(ContentFiles.Find("house/pages/moreGames.html")!);
        foreach (string build in Directory.GetDirectories(Path.Combine(GameContent, "builds")).Select(static folder => Path.GetFileName(folder)!))
        {
            var game = DisplayAppCrossPromoConfig.Instance.FindByStoreId($"hurtle.{build.ToLowerInvariant()}");
            Assert.True(game is { IsIconAvailable: true, IsRewardVideoAvailable: true } && game.AppIcon!.Width == 480, build);
            Assert.Contains($"\"{game.PlatformAppID}\", \"title\": \"{game.AppName}\"", list);
            Assert.Contains($"<title>{game.AppName}</title>", File.ReadAllText(ContentFiles.Find($"house/pages/{build}.html")!));
        }
    }

    [Fact]
    public void What_comes_from_afar_can_be_broken_and_does_no_harm()
    {
        byte[] whole = File.ReadAllBytes(Films[0]);
        // FF D8 opens a JPEG and FF C0 its frame header. Five bytes on, past the mark, the length
        // and the precision, stands the height in two bytes.
        int picture = Find(whole, [0xFF, 0xD8]), size = Find(whole, [0xFF, 0xC0]) + 5;   // of the first picture, as it says itself

        Assert.Throws<InvalidDataException>(() => VideoClip.Read("cut off", whole[..^1000]));
        // The four bytes before the picture hold its length, as in any RIFF chunk.
        byte[] first = whole[picture..(picture + BinaryPrimitives.ReadInt32LittleEndian(whole.AsSpan(picture - 4)))];
        Assert.NotNull(Picture.ReadForeign("whole", first, 2048));
        Assert.Null(Picture.ReadForeign("cut off", first[..^100], 2048));

        var huge = Begin(whole, 200_000);
        // Only the claimed height changes, so the refusal must come from what the header says, not
        // from the amount of data.
        BinaryPrimitives.WriteUInt16BigEndian(huge.AsSpan(size), 16384);
        Assert.Throws<InvalidDataException>(() => VideoClip.Read("huge", huge));
        byte[] fromTheTop = Bitmap(64, -64);
        Assert.Null(Picture.ReadForeign("from the top", fromTheTop, 2048));
        // Lays the 54 bytes of the bitmap's head over the first picture, so the same refusal is
        // tested inside a film.
        fromTheTop.AsSpan(0, 54).CopyTo(huge.AsSpan(picture));
        Assert.Throws<InvalidDataException>(() => VideoClip.Read("from the top", huge));
        // Without its first 20 bytes the film no longer starts with a RIFF head.
        Assert.Throws<InvalidDataException>(() => VideoClip.Read("picture", whole[20..]));
        Assert.Throws<InvalidDataException>(() => VideoClip.Read("nothing", Begin(whole, 200)));

        // 12 bytes of head and 100,000 lists of 12 bytes, each holding all that follow. A reader
        // that called itself for each level without a limit could exhaust the stack, which .NET
        // cannot catch.
        byte[] nested = new byte[1_200_012];   // lists in lists in lists
        Begin(whole, 12).CopyTo(nested, 0);
        for (int at = 12; at < nested.Length; at += 12)
        {
            "LIST"u8.CopyTo(nested.AsSpan(at));
            BinaryPrimitives.WriteInt32LittleEndian(nested.AsSpan(at + 4), nested.Length - at - 8);
        }
        Assert.Throws<InvalidDataException>(() => VideoClip.Read("nested", nested));

        // Damage anywhere costs pictures, not the game.
        var dice = new Random(1);
        // The fixed seed makes each run damage the same bytes, so a failure can be repeated.
        for (int i = 0; i < 40; i++)
        {
            byte[] damaged = Begin(whole, 300_000);
            for (int k = 0; k < 20; k++)
                damaged[dice.Next(size + 20, damaged.Length)] = (byte)dice.Next(256);
            var film = VideoClip.Read("damaged", damaged);
            byte[] pixels = new byte[film.Width * film.Height * 4];
            for (int at = 0; at < film.Pictures; at += 4)
                film.Unpack(at, pixels);
        }
    }

    /// <summary>A shorter film, which says so.</summary>
    static byte[] Begin(byte[] film, int length)
    {
        byte[] begin = film[..length];
        // The RIFF size leaves out the first eight bytes, so a film cut to 200 bytes says 192.
        BinaryPrimitives.WriteInt32LittleEndian(begin.AsSpan(4), length - 8);
        return begin;
    }

    /// <summary>Its head tells a negative height if the uppermost line comes first.</summary>
    static byte[] Bitmap(int width, int height)
    {
        // Leaves no room for row padding, so the width must make 3 * width a multiple of 4; 64
        // gives 192.
        byte[] file = new byte[54 + 3 * width * Math.Abs(height)];
        "BM"u8.CopyTo(file);
        // The last value packs two 16-bit fields into one write: 1 plane and, shifted up, 24 bits
        // per pixel.
        foreach (var (at, value) in new[] { (2, file.Length), (10, 54), (14, 40), (18, width), (22, height), (26, 1 + (24 << 16)) })
            BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(at), value);
        return file;
    }

    static int Find(byte[] bytes, ReadOnlySpan<byte> mark) => bytes.AsSpan().IndexOf(mark);
}
