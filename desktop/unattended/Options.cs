/*
 * Reads the command line into properties that only Parse can set. It takes the arguments from a
 * queue one by one, and an option that needs a value takes the next argument from the same queue.
 * Small parsers turn the texts into numbers, moments, sizes and shots, and throw a FormatException
 * with a readable message if they can't. Combinations are checked once everything is read.
 */
using System.Globalization;

namespace Hurtle.Desktop.Unattended;

/// <summary>What was typed after ./play.</summary>
sealed class Options
{
    public const string Help = """
        ./play [BUILD] [options]

        BUILD                     which sibling game: a folder of content/builds (Brasmoor if none is named)
        --scene PATH              starts with that scene, such as showroom/slope
        --lang NAME               the language of the device, such as de-DE
        --quality LQ|HQ           how much the picture costs
        --size WIDTHxHEIGHT       of the window; without one, a wide size still plays as a wide window does
        --data FOLDER             where coins and settings live; on Linux else ~/.local/share/hurtle/BUILD
        --offline                 as if the network cable were unplugged
        --services                prints how the application's services start, and ends
        --check                   checks all content, and ends

        Unattended runs repeat to the last digit with the same seed and script. Any of these makes one:
        --headless                no window, so no pictures; as fast as the machine can
        --seed N                  of all random numbers
        --date MOMENT             when the run begins, such as 2030-01-02T13:00, else 2030-01-01T12:00; in UTC
        --script FILE             input, a JSON line each: {"at":1.5,"do":"press","x":0.5,"y":0.2}, also move, release, and key with "key" and
                                  "held"; {"on":"EVENT","after":0.2,...} waits for an event. x and y are fractions of the canvas from below left.
                                  leave and back: the player turns to another window, and returns; unplug: the network is gone
        --runs N                  plays that many runs, pressing what a player would press
        --report FILE             what happens, a JSON line each: time, event, values
        --shot SECONDS:FILE.png   saves a picture; EVENT+SECONDS:FILE.png after an event; can be given more than once
        --pictures                draws every frame, as for a player, and says how long that takes
        --world SHARE             holds the world at that part of the window's height, such as 0.5, also in saved pictures
        --until SECONDS|EVENT     the end; 60 s if nothing says otherwise
        --record FILE.wav         saves what is heard
        --demonstration FOLDER    plays one run, and saves a picture of each of its moments
        """;

    public string Build { get; private set; } = "Brasmoor";
    public string Scene { get; private set; } = "Main";
    public string? Language { get; private set; }
    public string? Quality { get; private set; }
    public (int Width, int Height)? Size { get; private set; }
    public string? Data { get; private set; }
    public bool Offline { get; private set; }
    public bool Services { get; private set; }
    public bool Check { get; private set; }

    /// <summary>The build's last step: makes what is slow to make, so that the first start is as quick as any.</summary>
    public bool Prepare { get; private set; }
    /// <summary>
    /// Set by --services and --prepare, too, which therefore count as unattended and refuse the
    /// options that need pictures.
    /// </summary>
    public bool Headless { get; private set; }
    public int? Seed { get; private set; }
    public DateTimeOffset? Date { get; private set; }
    public string? Script { get; private set; }
    /// <summary>
    /// 0 unless asked for, which IsUnattended takes as no wish for runs; --prepare sets it to 1.
    /// </summary>
    public int Runs { get; private set; }
    public string? Report { get; private set; }
    /// <summary>
    /// Collects every --shot, whereas repeating another option that has a value replaces what it
    /// was given before.
    /// </summary>
    public List<Shot> Shots { get; } = [];
    public bool Pictures { get; private set; }
    public float? World { get; private set; }
    public string? Until { get; private set; }
    public string? Record { get; private set; }
    public string? Demonstration { get; private set; }

    /// <summary>
    /// Decided by what was set, not by which words were typed: --runs 0 alone leaves this false,
    /// while --seed 0 makes it true because the seed is then no longer null.
    /// </summary>
    public bool IsUnattended => Headless || Seed is not null || Date is not null || Script is not null || Runs > 0 || Report is not null || Shots.Count > 0 || Pictures
        || Until is not null || Record is not null || Demonstration is not null;

    /// <param name="Event">Empty: since the start.</param>
    public sealed record Shot(string Event, float Seconds, string File);

    /// <exception cref="FormatException">An option that isn't known, or lacks its value.</exception>
    public static Options Parse(string[] args)
    {
        var options = new Options();
        var left = new Queue<string>(args);
        while (left.TryDequeue(out string? option))
        {
            // Takes the next argument as it stands, even with a leading dash, so that --seed -5
            // gives -5. It reads the loop's current option for its message.
            string Value() => left.TryDequeue(out string? value) ? value : throw new FormatException($"{option} needs a value");
            switch (option)
            {
                case "--scene": options.Scene = Value(); break;
                case "--lang": options.Language = Value(); break;
                // Only these two spellings in capitals pass; the pattern tests the value and names
                // it in one step, because calling Value twice would take two arguments.
                case "--quality": options.Quality = Value() is ("LQ" or "HQ") and var quality ? quality : throw new FormatException("--quality is LQ or HQ"); break;
                case "--size": options.Size = ParseSize(Value()); break;
                case "--data": options.Data = Value(); break;
                case "--offline": options.Offline = true; break;
                case "--services": options.Services = options.Headless = true; break;
                case "--check": options.Check = true; break;
                // Implies --headless and a single run. A later --runs still replaces the 1, as
                // arguments are handled in order.
                case "--prepare": options.Prepare = options.Headless = true; options.Runs = 1; break;
                case "--headless": options.Headless = true; break;
                case "--seed": options.Seed = Whole(option, Value()); break;
                case "--date": options.Date = Moment(Value()); break;
                case "--script": options.Script = Value(); break;
                case "--runs": options.Runs = Whole(option, Value()); break;
                case "--report": options.Report = Value(); break;
                case "--shot": options.Shots.Add(ParseShot(Value())); break;
                case "--pictures": options.Pictures = true; break;
                case "--world": options.World = Share(option, Value()); break;
                case "--until": options.Until = Value(); break;
                case "--record": options.Record = Value(); break;
                case "--demonstration": options.Demonstration = Value(); break;
                // Catches whatever begins with a dash and matched no case above, so it must stay
                // before the default, which would take a mistyped option for a build.
                case ['-', ..]: throw new FormatException($"There is no option {option}");
                // A word without a dash names the build; if there are several, the last one
                // counts.
                default: options.Build = option; break;
            }
        }
        // Waits until all arguments are read, so that --shot before --headless is refused just
        // like the other way round. The message names one option, even if several ask for
        // pictures.
        return options.Headless && options.WantsPictures is { } wish ? throw new FormatException($"{wish} needs the window that --headless leaves out") : options;
    }

    /// <summary>The option that asks for pictures.</summary>
    string? WantsPictures => Shots.Count > 0 ? "--shot" : Demonstration is not null ? "--demonstration" : Pictures ? "--pictures" : null;

    /// <summary>
    /// The invariant culture makes a script's command line mean the same on every machine, whatever
    /// its language settings.
    /// </summary>
    static int Whole(string option, string text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : throw new FormatException($"{option} needs a whole number, not \"{text}\"");

    /// <summary>
    /// 0 is refused and 1 is allowed. NaN fails the comparison with 0 and is refused as well.
    /// </summary>
    static float Share(string option, string text) => float.TryParse(text, CultureInfo.InvariantCulture, out float share) && share is > 0 and <= 1
        ? share : throw new FormatException($"{option} needs a number up to 1, such as 0.5, not \"{text}\"");

    /// <summary>
    /// A text without an offset is taken as UTC, and one with an offset is converted:
    /// 2030-01-02T13:00+02:00 becomes 11:00 UTC.
    /// </summary>
    static DateTimeOffset Moment(string text) => DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var moment)
        ? moment.ToUniversalTime() : throw new FormatException($"--date needs a moment such as 2030-01-02T13:00, not \"{text}\"");

    /// <summary>
    /// Needs exactly two parts around a small x, both above 0: 1280x720 gives (1280, 720), while
    /// 1280x720x2 and 0x720 are refused.
    /// </summary>
    public static (int, int) ParseSize(string text) =>
        text.Split('x') is [var w, var h] && int.TryParse(w, out int width) && int.TryParse(h, out int height) && width > 0 && height > 0
            ? (width, height) : throw new FormatException($"--size needs WIDTHxHEIGHT, not \"{text}\"");

    static Shot ParseShot(string text)
    {
        // Splits at the first colon, so the file name may contain more of them. Without a colon
        // the time is empty, which fails as a number below and leads to the exception.
        int colon = text.IndexOf(':');
        string when = colon < 0 ? "" : text[..colon];
        // Jump+1.2:a.png gives the event Jump, 1.2 seconds and a.png. In 2.5:a.png there is no
        // plus, so the index is -1: the name is empty, and the number is read from position 0.
        int plus = when.IndexOf('+');
        string name = plus < 0 ? "" : when[..plus];
        return float.TryParse(when[(plus + 1)..], CultureInfo.InvariantCulture, out float seconds)
            ? new Shot(name, seconds, text[(colon + 1)..])
            : throw new FormatException($"--shot needs SECONDS:FILE.png or EVENT+SECONDS:FILE.png, not \"{text}\"");
    }
}
