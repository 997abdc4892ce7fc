/*
 * Turns a script into planned input. Load reads the file line by line, Action makes a delegate
 * from what a line says, and Add hands it to the schedule, either for a moment or for an event.
 * Input is touched only when the schedule runs a delegate, but the values are read while loading,
 * so a bad line is reported before it would be played.
 */
using System.Numerics;
using System.Text.Json;
using Talvori.Web;
using Tumble.Input;
using Tumble.Time;

namespace Hurtle.Desktop.Unattended;

/// <summary>Plays a player from a file: a JSON line for each thing that he does.</summary>
static class InputScript
{
    static readonly JsonDocumentOptions lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <exception cref="FormatException">Names the line that can't be read.</exception>
    public static void Load(string file, Schedule schedule)
    {
        if (!File.Exists(file))
            throw new FormatException($"There is no script \"{file}\"");
        int number = 0;
        foreach (string line in File.ReadLines(file))
        {
            number++;
            // Skipped lines are counted too, so that the number in an error matches the one in an
            // editor.
            if (string.IsNullOrWhiteSpace(line) || line.TrimStart().StartsWith("//"))
                continue;
            try
            {
                using var document = JsonDocument.Parse(line, lenient);
                Add(document.RootElement, schedule);
            }
            catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException or ArgumentException)
            {
                throw new FormatException($"{file}, line {number}: {e.Message}");
            }
        }
    }

    static void Add(JsonElement line, Schedule schedule)
    {
        var action = Action(line);
        // An event takes precedence: with "on", any "at" is ignored, and "after" is 0 if left out.
        // Without "on", "at" is required.
        if (line.TryGetProperty("on", out var name))
            schedule.On(name.GetString()!, line.TryGetProperty("after", out var after) ? after.GetSingle() : 0, action);
        else
            schedule.At(line.GetProperty("at").GetDouble(), action);
    }

    static Action Action(JsonElement line)
    {
        // Fractions become canvas units, so x 0.5 is half of CanvasWidth. A line with x must have
        // y as well; one without x has no place, and the pointer stays where it is.
        Vector2? place = line.TryGetProperty("x", out var x)
            ? new Vector2(x.GetSingle() * Controls.CanvasWidth, line.GetProperty("y").GetSingle() * Controls.CanvasHeight) : null;
        string what = line.GetProperty("do").GetString()!;
        switch (what)
        {
            // Moves first, so that the press happens at the new place.
            case "press": return () => { Move(place); Controls.SetPointer(true); };
            case "move": return () => Move(place);
            case "release": return () => { Move(place); Controls.SetPointer(false); };
            case "key":
                var key = Enum.Parse<Key>(line.GetProperty("key").GetString()!, ignoreCase: true);
                // A key line without "held" presses the key; letting go takes a line with "held"
                // false.
                bool held = !line.TryGetProperty("held", out var h) || h.GetBoolean();
                return () => Controls.SetKey(key, held);
            case "leave": return static () => App.SetFocused(false);
            case "back": return static () => App.SetFocused(true);
            case "unplug": return static () => Internet.IsOffline = true;
            default: throw new ArgumentException($"\"do\" is press, move, release, key, leave, back or unplug, not \"{what}\"");
        }
    }

    static void Move(Vector2? place)
    {
        if (place is { } p)
            Controls.MovePointer(p);
    }
}
