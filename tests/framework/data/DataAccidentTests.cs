/*
 * Checks that players' settings survive failing listeners and converters, damaged or emptied
 * storage, mistaken container definitions and saves that cross each other. Most tests follow one
 * path: Restart, change a value, save, cause the accident, Restart again and read the value back.
 * Restart can take a JSON section that defines the containers, and the stored texts are reached
 * directly through Prefs. Where an accident is expected to report errors, the test takes them off
 * the list itself.
 */
using Talvori.Data.Configuration;
using Tumble.Content;
using Tumble.Storage;
using Tumble.Time;

namespace Talvori.Tests.Data;

/// <summary>What goes wrong around the players' settings, and must not cost them any.</summary>
public class DataAccidentTests : DataTest
{
    public class Failing : ISmartPropertyConverter
    {
        public ISmartProperty ConvertSmartProperty(ISmartProperty smartProperty) => throw new NotSupportedException("no way");
    }

    /// <summary>
    /// The configuration names converters by type name, so the class has to be registered to be
    /// found.
    /// </summary>
    static DataAccidentTests() => TypeRegistry.Add(typeof(Failing), "Tests");

    [Fact]
    public async Task A_listener_that_fails_keeps_nothing_from_being_saved()
    {
        Restart();
        Data.PropertyCreated += Fail;
        Data.WillSaveContainer += Fail;
        Data.SavingContainerSucceeded += Fail;
        Data.WillSaveProperty += Fail;
        Volume.Value = 0.5f;
        // The volume has no save call of its own; it must reach the store although each listener
        // along the way throws.
        App.SetPaused(true);
        Data.GetProperty("other", 1)!.Value = 2;
        Assert.True(await Data.SavePropertyImmediately("other"));
        ExpectError("on purpose");
        Restart();
        Assert.Equal(0.5f, Volume.Value);
        Assert.Equal(2, Data.GetProperty("other", 1)!.Value);

        static void Fail(string key) => throw new InvalidOperationException("on purpose");
    }

    [Fact]
    public async Task Damage_to_the_stored_text_never_stops_the_start()
    {
        Restart();
        Volume.Value = 0.5f;
        Data.GetProperty("language", "")!.Value = "German";
        Data.GetProperty("mute", false)!.Value = true;
        Data.GetProperty("plays", 0)!.Value = 70_000;
        await Data.SaveImmediately("Local");
        byte[] whole = Convert.FromBase64String(Prefs.GetString("chunk_0_0"));
        var random = new Random(5);
        for (int i = 0; i < 400; i++)
        {
            // A fresh copy each round, so that damage does not add up. One to three times a single
            // bit is flipped, and two hits on the same bit cancel out.
            byte[] damaged = [.. whole];
            for (int hits = random.Next(1, 4); hits > 0; hits--)
                damaged[random.Next(damaged.Length)] ^= (byte)(1 << random.Next(8));
            Prefs.SetString("chunk_0_0", Convert.ToBase64String(damaged));
            Restart();
            // The results are not checked, since any of these values may be lost; the calls only
            // must not throw.
            Data.GetProperty("volume", 1f);
            Data.GetProperty("language", "");
            Data.GetProperty("mute", false);
            Data.GetProperty("plays", 0);
            Data.GetProperties("Local");
            // A save has to succeed only where the container still counts as readable.
            if (Data.IsDataFormatCorrect("Local"))
                Assert.True(await Data.SaveImmediately("Local"));
        }
        errors.Clear();
    }

    [Fact]
    public void Each_text_that_cannot_be_read_is_kept()
    {
        Prefs.SetString("dict_formatter_meta_-1", "a;b");
        Prefs.SetString("a", "one");
        Prefs.SetString("b", "two");
        Restart();
        errors.Clear();
        // Two texts that cannot be read give two files with their content unchanged. They are
        // sorted because GetFiles promises no order.
        Assert.Equal(["one", "two"], Directory.GetFiles(Path.Combine(Folders.Data, "DataContainerDump")).Select(File.ReadAllText).Order());
    }

    [Fact]
    public async Task Settings_outlive_an_emptied_store()
    {
        Restart();
        Volume.Value = 0.5f;
        await Data.SaveAllImmediately();
        Prefs.DeleteAll();   // as a game does for a fresh start
        // Nothing has changed since the last save, so this one must notice that the store is empty
        // and write all values again, not just changed ones.
        await Data.SaveAllImmediately();
        Restart();
        Assert.Equal(0.5f, Volume.Value);
    }

    [Fact]
    public async Task What_was_cleared_does_not_come_back()
    {
        Restart("""{"dataContainers":[{"key":"Local","uniqueDataIdentifier":"0","enableSaveBatching":true,"saveBatchingDuration":0.2}]}""");
        errors.Clear();
        Volume.Value = 0.5f;
        // With batching this save waits up to 0.2 seconds, so the clearing gets in before it. The
        // full second below gives a late write time to show itself.
        var waiting = Data.SaveProperty("volume");
        Assert.True(await Data.ClearAll());
        Seconds(1);
        // The waiting save must still end, or its caller would wait for ever.
        Assert.True(waiting.IsCompleted);
        Restart();
        errors.Clear();
        Assert.Equal(1, Volume.Value);
    }

    [Fact]
    public async Task What_was_deleted_does_not_come_back_with_a_save_that_overtakes()
    {
        Restart();
        Volume.Value = 0.5f;
        await Data.SaveAllImmediately();
        // Not awaited yet, so that the save of the other property can overtake the deletion; it
        // gets its frames further down.
        var deletion = Data.DeletePropertyAndSave("volume");
        Data.GetProperty("new", 1);
        Assert.True(await Data.SavePropertyImmediately("new"));
        Frames(10);
        Assert.True(await deletion);
        Restart();
        Assert.Equal(["new"], Data.GetProperties("Local").Keys);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_value_is_converted_once(bool isTemporaryFirst)
    {
        string section = $$"""{"dataContainers":[{"key":"Local","uniqueDataIdentifier":"0","propertiesDefinitions":[{"key":"volume","converters":["{{typeof(Doubler).FullName}}"]}]}]}""";
        Restart(section);
        // Here the same key is first asked for as a temporary property, so the converter could
        // meet it on two ways.
        if (isTemporaryFirst)
            Data.GetTemporaryProperty("volume", 1f);
        Volume.Value = 0.5f;
        await Data.SaveAllImmediately();
        Restart();
        Assert.Equal(0.5f, Volume.Value);
        errors.Clear();
    }

    [Fact]
    public async Task A_converter_that_fails_leaves_the_value_as_it_was()
    {
        Restart();
        Volume.Value = 0.5f;
        await Data.SaveAllImmediately();
        // The value was stored without a converter and now meets one that throws, so it has to be
        // used as it was read.
        Restart($$"""{"dataContainers":[{"key":"Local","uniqueDataIdentifier":"0","propertiesDefinitions":[{"key":"volume","converters":["{{typeof(Failing).FullName}}"]}]}]}""");
        Assert.Equal(0.5f, Volume.Value);
        errors.Clear();
    }

    /// <summary>
    /// The cases are a null entry and one without a key ahead of a good container, null in place of
    /// the lists, and null definitions within a container. The volume must come up with its default
    /// 1 in each.
    /// </summary>
    [Theory]
    [InlineData("""{"dataContainers":[null,{"uniqueDataIdentifier":"1"},{"key":"Local","uniqueDataIdentifier":"0"}]}""")]
    [InlineData("""{"dataContainers":null,"generatedDataContainers":null,"internalDataContainer":null}""")]
    [InlineData("""{"dataContainers":[{"key":"Local","propertiesDefinitions":null,"generatedPropertiesDefinitions":[null]}]}""")]
    public void A_mistaken_container_does_not_stop_the_start(string section)
    {
        Restart(section);
        Assert.Equal(1, Volume.Value);
        errors.Clear();
    }

    [Fact]
    public async Task What_could_not_be_read_back_is_not_written()
    {
        Restart();
        Volume.Value = 0.5f;
        await Data.SaveAllImmediately();
        // A list of Guid cannot be stored, so the whole save reports failure, and the text of the
        // save before must stay untouched for the volume to survive.
        Data.GetProperty("id", new List<Guid> { Guid.NewGuid() });
        Assert.False(await Data.SaveAllImmediately());
        ExpectError("System.Guid");
        Restart();
        Assert.Equal(0.5f, Volume.Value);
    }

    /// <summary>
    /// Closed is defined but not initialized, and Nowhere is not defined at all; the move has to
    /// fail for both.
    /// </summary>
    [Theory]
    [InlineData("Closed")]
    [InlineData("Nowhere")]
    public async Task A_property_stays_where_it_is_until_its_new_container_stores_it(string target)
    {
        Restart("""{"dataContainers":[{"key":"Local","uniqueDataIdentifier":"0"},{"key":"Closed","uniqueDataIdentifier":"1","initializeAutomatically":false}]}""");
        Volume.Value = 0.5f;
        var move = Data.MoveProperties("Local", target);
        Frames(10);
        Assert.False(await move);
        // After the failed move the old container must still take new values and store them beside
        // the volume.
        Data.GetProperty("other", 1)!.Value = 2;
        Assert.True(await Data.SaveImmediately("Local"));
        Restart();
        Assert.Equal(0.5f, Volume.Value);
        Assert.Equal(2, Data.GetProperty("other", 1)!.Value);
        errors.Clear();
    }
}
