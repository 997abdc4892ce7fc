using System.Globalization;
using System.Numerics;
using Hurtle.Desktop;
using Raylib_cs;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.UI;

namespace Hurtle.Bench;

/// <summary>
/// How well a picture shows the hero: it is drawn again with him in black, with a white head, and all white, and whatever lies over him, a
/// crate or a card, hides the difference.
/// </summary>
static class HeroSeen
{
    /// <summary>What is in the path of a figure whom the player plays, and what is only in those of others.</summary>
    static readonly string[] his = ["Limbs", "Driver", "Hero", "Rider", "Passenger", "/Figure/"], others = ["Fan", "Friend", "Mate", "Villain", "Rival"];

    /// <summary>Less than this between two pictures is noise.</summary>
    const int Noise = 24;

    static readonly Colour black = new(0, 0, 0, 1), white = new(1, 1, 1, 1);

    /// <summary>What one reads of <see cref="Measure"/>, in its order.</summary>
    public const string Columns = "head's share of the height\thow much of it one sees (a hat leaves 0.6)\tface towards us (1) or away (-1)\this share of the picture\thow much of his head words and figures cover";

    /// <summary>Of the picture that shows now.</summary>
    public static string Measure()
    {
        if (Camera.Shown is not { } camera)
            return "";
        var heads = Heads;
        int width = Raylib.GetRenderWidth(), height = Raylib.GetRenderHeight();
        var view = camera.ViewIn(MathF.Max((float)width / height, camera.Shape));
        var body = new List<(MeshRenderer Part, Colour Own)>();
        foreach (var head in heads)
            foreach (var part in Figure(head.Object).AllInChildren<MeshRenderer>())
                body.Add((part, part.tint));
        if (heads.Count == 0)
            return "0\t0\t0\t0\t0";
        var dark = Draw(body, static _ => black);
        var lit = Draw(body, part => heads.Contains(part) ? white : black);
        var bright = Draw(body, static _ => white);
        var canvases = Find.All<Canvas>();
        canvases.ForEach(static canvas => canvas.Enabled = false);
        int bare = Differ(Draw(body, static _ => black), Draw(body, part => heads.Contains(part) ? white : black)), told = Differ(dark, lit);
        canvases.ForEach(static canvas => canvas.Enabled = true);
        foreach (var (part, own) in body)
            part.tint = own;
        float largest = 0, facing = 0;
        foreach (var head in heads)
        {
            var middle = head.Bounds.Centre;
            float distance = Vector4.Transform(new Vector4(middle, 1), view.Matrix).W, size = head.Bounds.Size.Y / 2 * view.Zoom / distance;
            if (distance <= camera.near || size <= largest)   // behind the eye he may still stand about, while a scene shows him elsewhere
                continue;
            largest = size;
            facing = Vector3.Dot(Vector3.Transform(Vector3.UnitZ, head.Transform.Rotation), Vectors.Unit(view.Eye - middle));
        }
        float expected = MathF.PI / 4 * largest * largest * height * height;
        return string.Create(CultureInfo.InvariantCulture, $"{largest:0.000}\t{told / MathF.Max(expected, 1):0.00}\t{facing:0.00}\t{(float)Differ(dark, bright) / (width * height):0.0000}\t{MathF.Max(1 - told / MathF.Max(bare, 1), 0):0.00}");
    }

    /// <summary>Those of whom the player plays: also of one who stands in his place in a scene.</summary>
    public static List<MeshRenderer> Heads => Find.All<MeshRenderer>().FindAll(static part => part.Object.Name == "Skull" && IsHis(part.Object));

    static bool IsHis(SceneObject head)
    {
        string path = head.Path;
        return Array.Exists(his, path.Contains) && !Array.Exists(others, path.Contains) || path.StartsWith("/Shown/", StringComparison.Ordinal);
    }

    static SceneObject Figure(SceneObject head)
    {
        while (head.Parent is { } parent && head.Name != "Pelvis")
            head = parent;
        return head;
    }

    static byte[] Draw(List<(MeshRenderer Part, Colour Own)> body, Func<MeshRenderer, Colour> colour)
    {
        foreach (var (part, _) in body)
            part.tint = colour(part);
        string file = Path.Combine(Path.GetTempPath(), $"hurtle-seen-{Environment.ProcessId}.png");
        Window.SavePicture(file);
        Window.Show();
        byte[] pixels = Picture.Read(file, File.ReadAllBytes(file))!.Pixels;
        File.Delete(file);
        return pixels;
    }

    static int Differ(byte[] one, byte[] other)
    {
        int count = 0;
        for (int i = 0; i < one.Length; i += 4)
            if (Math.Abs(one[i] - other[i]) + Math.Abs(one[i + 1] - other[i + 1]) + Math.Abs(one[i + 2] - other[i + 2]) > Noise)
                count++;
        return count;
    }
}
