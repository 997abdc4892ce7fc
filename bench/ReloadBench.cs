/*
 * Writes a made-up Main scene into a temporary content folder, loads it once and then 50 times
 * more, and prints the first, the middle and the slowest time. Folders.Content is set before
 * SceneFiles.Open, and the file is written before the first Load; the folder is deleted at the
 * end.
 */
using System.Diagnostics;
using System.Text;
using Tumble.Content;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Bench;

/// <summary>How long a scene as large as the main one takes to be replaced by itself, which every run of the game does.</summary>
static class ReloadBench
{
    public static void Run(string[] args)
    {
        string folder = Directory.CreateTempSubdirectory("reload").FullName;
        Folders.Content = folder;
        Loop.Reset();
        SceneFiles.Open();
        Directory.CreateDirectory(Path.Combine(folder, "common/scenes"));
        File.WriteAllText(Path.Combine(folder, "common/scenes/Main.json"), Scene(boards: 14, keys: 25));

        Console.WriteLine($"first load {Load():0.0} ms, {Find.All<Component>(inactiveToo: true).Count} components");
        // Sorted, so index 25 is the median and the last one the slowest.
        double[] times = [.. Enumerable.Range(0, 50).Select(_ => Load()).Order()];
        Console.WriteLine($"reload {times[25]:0.0} ms, the slowest of 50 {times[^1]:0.0} ms");
        Directory.Delete(folder, true);
    }

    static double Load()
    {
        // Asked for before the watch starts: only the frame that follows is measured.
        Scenes.Load("Main");
        var watch = Stopwatch.StartNew();
        Loop.RunFrame();
        return watch.Elapsed.TotalMilliseconds;
    }

    /// <summary>Boards of keys with a face, a text, and a call each.</summary>
    static string Scene(int boards, int keys)
    {
        var text = new StringBuilder("""{ "children": [ { "name": "Canvas", "Canvas": {}, "children": [""");
        for (int board = 0; board < boards; board++)
        {
            // Only the first two boards are active, which is why Run counts inactive components
            // too.
            text.Append($$"""{ "name": "Board{{board}}", "active": {{(board < 2 ? "true" : "false")}}, "children": [""");
            for (int key = 0; key < keys; key++)
                text.Append($$"""
                    { "name": "Key{{key}}", "box": [48, {{key * 60}}, 400, 50], "KeyFace": { "role": "Green", "corner": 20 }, "children": [
                      { "name": "Icon", "box": [10, 5, 40, 40], "Panel": { "look": "Plate", "corner": 8 } },
                      { "name": "Title", "box": [60, 5, 300, 40], "UiText": { "text": "Upgrade {{key}}" } } ] },
                    """);
            // Leaves a comma after the last board, as after the last key, so the scene's reader
            // has to accept trailing commas.
            text.Append("] },");
        }
        return text.Append("] } ] }").ToString();
    }
}
