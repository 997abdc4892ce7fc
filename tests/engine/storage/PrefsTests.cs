/*
 * Checks that saved preferences survive reopening, saving in mid-frame, other threads, damaged or
 * missing files and a disk that refuses to write. A test usually opens a file in its own temporary
 * folder, sets values, flushes and opens the file again to read what really reached the disk.
 * Prefs is static, so Dispose lets go of the file before the folder is deleted. Where a save goes
 * wrong, the tests look at the values, the logged error and Prefs.Trouble together.
 */
using System.Globalization;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Tumble.Tests.Storage;

public class PrefsTests : EngineTest
{
    readonly string folder = Directory.CreateTempSubdirectory("prefs").FullName;
    /// <summary>
    /// Within this class the name hides System.IO.File, which is why that one is written out in
    /// full below.
    /// </summary>
    string File => Path.Combine(folder, "preferences");

    public override void Dispose()
    {
        Prefs.Open(null);
        Directory.Delete(folder, true);
        base.Dispose();
    }

    [Fact]
    public void Values_come_back_as_they_were()
    {
        var culture = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo("") { NumberFormat = { NumberDecimalSeparator = "," } };   // as in half of the world
        // Holds characters that a text format with tabs and lines must escape, and half a
        // surrogate pair, which plain UTF-8 cannot carry. It serves as key and as value, so both
        // ways are tried.
        string odd = "tab\t line\n back\\slash ünï \uD83D\uDE00 half \uD83D end";
        Prefs.Open(File);
        Prefs.SetInt("whole", -5);
        Prefs.SetFloat("real", 0.1f);
        Prefs.SetString(odd, odd);
        Prefs.SetString("long", new string('x', 262139));
        Prefs.SetInt("gone", 1);
        Prefs.Delete("gone");
        Prefs.Flush();
        Prefs.Open(File);
        // Put back only after the second Open, so that reading too happens with the decimal comma.
        CultureInfo.CurrentCulture = culture;

        Assert.Equal((-5, 0.1f, odd), (Prefs.GetInt("whole"), Prefs.GetFloat("real"), Prefs.GetString(odd)));
        Assert.Equal(262139, Prefs.GetString("long").Length);
        Assert.False(Prefs.Has("gone"));
        // A value asked for as another type counts as absent and gives the caller's default.
        Assert.Equal((9, "none"), (Prefs.GetInt("real", 9), Prefs.GetString("whole", "none")));
    }

    class Shop : Component
    {
        public bool saves;
        int sold;

        protected internal override void OnFrame()
        {
            // From here until OnLateFrame coins is one ahead of cars. A Save carried out at once
            // would put that unequal pair on the disk; the test demands that it waits for the rest
            // of the frame.
            Prefs.SetInt("coins", ++sold);
            if (saves)
                Prefs.Save();
        }

        protected internal override void OnLateFrame() => Prefs.SetInt("cars", sold);
    }

    [Theory]
    [InlineData(false, 59)]
    [InlineData(true, 1)]
    public void What_changes_in_one_frame_comes_to_the_disk_by_itself_and_together(bool saves, int frames)
    {
        Prefs.Open(File);
        new SceneObject().Add<Shop>().saves = saves;
        Frames(frames);

        // The file may be written on another thread, so the test waits for it, five seconds at
        // most.
        SpinWait.SpinUntil(() => System.IO.File.Exists(File), 5000);
        var saved = PrefsFile.ReadWhole(File)!;
        Assert.Equal(saved["coins"], saved["cars"]);
    }

    [Fact]
    public void Other_threads_may_change_values_while_they_are_saved()
    {
        Prefs.Open(File);
        var others = Task.Run(() => Parallel.For(0, 40_000, static i => Prefs.SetInt($"key {i}", i)));
        while (!others.IsCompleted)
            Prefs.Flush();
        Assert.True(others.IsCompletedSuccessfully);
        Prefs.Open(File);
        // No Flush follows the loop, so what was set after the last one must survive the reopening
        // by itself. The default of -1 tells a lost key from key 0.
        Assert.All(Enumerable.Range(0, 40_000), static i => Assert.Equal(i, Prefs.GetInt($"key {i}", -1)));
    }

    [Fact]
    public void Who_minimises_the_window_has_all_on_the_disk()
    {
        Prefs.Open(File);
        Prefs.SetInt("coins", 5);
        // Nothing is flushed here and the file is read at once, so pausing has to finish the save
        // before it returns.
        App.SetPaused(true);
        Assert.Contains("coins\t5", System.IO.File.ReadAllText(File));
    }

    [Theory]
    [InlineData("", 3)]
    [InlineData("nonsense", 3)]
    [InlineData("preferences 1\ni\tcoins\t5\n", 5)]
    [InlineData("preferences 1\ni\tcar\t2\ni\tcoins\t50", 3)]   // cut within a number
    [InlineData("preferences 1\ni\tcoins\tmany\nend 1\n", 3)]
    [InlineData("preferences 1\ni\tcoins\t5\ni\tcar\tO\nend 2\n", 5)]
    public void A_damaged_file_is_kept_aside_and_costs_only_what_is_damaged(string content, int coins)
    {
        System.IO.File.WriteAllText(File, content);
        Prefs.Open(File);
        // The default of 3 marks a coin count that was given up. A last line without its line
        // break may be half a number, as 50 could be the start of 500, so it is dropped, while
        // whole lines before the damage still count.
        Assert.Equal(coins, Prefs.GetInt("coins", 3));
        Assert.Equal(content, System.IO.File.ReadAllText(File + ".broken"));
        ExpectError("are damaged");
        Prefs.SetInt("coins", 7);
        Prefs.Flush();
        Prefs.Open(File);
        Assert.Equal(7, Prefs.GetInt("coins"));
    }

    [Fact]
    public void One_changed_letter_brings_back_the_save_before_it()
    {
        Prefs.Open(File);
        foreach (int coins in (int[])[500, 700, 900])
        {
            Prefs.SetInt("coins", coins);
            Prefs.Flush();
        }
        // The altered text is still well formed, so only the checksum can give it away. The file
        // held 900, so the save before it is 700.
        string damaged = System.IO.File.ReadAllText(File).Replace("coins", "coans");
        System.IO.File.WriteAllText(File, damaged);

        Prefs.Open(File);
        ExpectError("the save before it");
        Assert.Equal((700, SaveTrouble.Damaged), (Prefs.GetInt("coins"), Prefs.Trouble));
        Assert.Equal(damaged, System.IO.File.ReadAllText(File + ".broken"));

        Prefs.SetInt("coins", 800);
        Prefs.Flush();
        Prefs.Open(File);
        Assert.Equal((800, SaveTrouble.None), (Prefs.GetInt("coins"), Prefs.Trouble));
    }

    [Fact]
    public void A_missing_file_is_replaced_by_the_save_before_it()
    {
        Prefs.Open(File);
        foreach (int coins in (int[])[500, 700])
        {
            Prefs.SetInt("coins", coins);
            Prefs.Flush();
        }
        System.IO.File.Delete(File);
        Prefs.Open(File);
        Assert.Equal((500, SaveTrouble.Damaged), (Prefs.GetInt("coins"), Prefs.Trouble));
        ExpectError("are missing");
        // The second opening finds no trouble, so the first must have put a good file back in
        // place.
        Prefs.Open(File);
        Assert.Equal((500, SaveTrouble.None), (Prefs.GetInt("coins"), Prefs.Trouble));
    }

    [Theory]
    [InlineData("preferences 1\ni\tcoins\t5\nend 1\n")]
    [InlineData("\uFEFFpreferences 1\r\ni\tcoins\t5\r\nend 1\r\n")]
    public void A_file_without_a_checksum_was_changed_by_hand(string content)
    {
        System.IO.File.WriteAllText(File, content);
        Prefs.Open(File);
        Assert.Equal((5, SaveTrouble.None), (Prefs.GetInt("coins"), Prefs.Trouble));
    }

    [Fact]
    public void A_file_that_belongs_to_another_game_is_only_read()
    {
        Prefs.Open(File);
        Prefs.SetInt("coins", 5);
        Prefs.Flush();
        Prefs.OpenToRead(File);
        Assert.Equal(5, Prefs.GetInt("coins"));
        Prefs.SetInt("coins", 6);
        // Neither the change nor the flush may reach the file: opened normally again, it still
        // holds 5.
        Prefs.Flush();
        Prefs.Open(File);
        Assert.Equal(5, Prefs.GetInt("coins"));
    }

    [Fact]
    public void A_disk_that_takes_nothing_is_told_once_and_tried_again()
    {
        Directory.CreateDirectory(File);   // stands in the file's way
        Prefs.Open(File);
        for (int i = 0; i < 3; i++)
        {
            Prefs.SetInt("coins", i);
            Prefs.Flush();
        }
        Assert.Single(errors);
        ExpectError("could not be saved");
        Assert.Equal(SaveTrouble.NotSaved, Prefs.Trouble);

        Directory.Delete(File);
        // Nothing was set since the failures, so the unsaved values must still be waiting: the 2
        // from the last round arrives now.
        Prefs.Flush();
        Prefs.Open(File);
        Assert.Equal(2, Prefs.GetInt("coins"));
    }
}
