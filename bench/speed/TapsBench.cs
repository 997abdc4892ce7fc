using System.Diagnostics;

namespace Hurtle.Bench;

/// <summary>
/// Taps of 1 to 5 ms, as touchpads send them, on a switch of the running game: whether each counts, and how soon it is seen. Needs a screen:
/// xvfb-run -s "-screen 0 1080x1920x24" dotnet run -c Release --project bench taps
/// </summary>
static class TapsBench
{
    const int Taps = 100, Width = 540, Height = 960;

    /// <summary>Milliseconds.</summary>
    const int LongestStart = 20_000, LongestAnswer = 500, SwitchSlides = 250;

    /// <summary>In the window: on the key of the settings, and on the part of the sound's switch that its knob leaves free or covers.</summary>
    static readonly (int X, int Y) settings = (54, 28), sound = (420, 202);

    public static void Run(string[] args)
    {
        var finger = new VirtualFinger();
        int left = (finger.Width - Width) / 2, top = (finger.Height - Height) / 2;   // the game opens in the middle
        string folder = Directory.CreateTempSubdirectory("hurtle-taps-").FullName;
        using var game = Process.Start("dotnet", [BenchGame.Program, "--data", folder, "--size", $"{Width}x{Height}"]);
        try
        {
            WaitFor(settings, colour => colour == 0xFFFFFF, LongestStart);
            Thread.Sleep(1000);   // the menu has arrived
            Tap(settings, 50);
            Thread.Sleep(1500);
            List<double> answers = [];
            for (int i = 0; i < Taps; i++)
            {
                uint before = ColourAt(sound);
                Tap(sound, 1 + i % 5);
                if (WaitFor(sound, colour => colour != before, LongestAnswer) is { } time)
                    answers.Add(time);
                Thread.Sleep(SwitchSlides + i % 16);   // at any moment between two pictures
            }
            answers.Sort();
            Console.WriteLine($"{answers.Count} of {Taps} taps counted (wanted: all) {(answers.Count == Taps ? "ok" : "FAILED")}");
            if (answers.Count > 0)
                Console.WriteLine($"seen after {answers[0]:0} to {answers[^1]:0} ms, in the middle {answers[answers.Count / 2]:0} ms");
        }
        finally
        {
            game.Kill();
            game.WaitForExit();
            Directory.Delete(folder, recursive: true);
        }

        uint ColourAt((int X, int Y) place) => finger.ColourAt(left + place.X, top + place.Y);

        void Tap((int X, int Y) place, int milliseconds)
        {
            finger.MoveTo(left + place.X, top + place.Y);
            finger.Press(true);
            Thread.Sleep(milliseconds);
            finger.Press(false);
        }

        // Milliseconds; null if it was in vain.
        double? WaitFor((int X, int Y) place, Predicate<uint> isRight, int longest)
        {
            var watch = Stopwatch.StartNew();
            while (!isRight(ColourAt(place)))
                if (watch.ElapsedMilliseconds > longest)
                    return null;
            return watch.Elapsed.TotalMilliseconds;
        }
    }
}
