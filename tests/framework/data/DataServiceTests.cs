/*
 * Runs the data service end to end: properties are changed, saved through their containers into
 * the preferences, and read again after Restart, which begins the core anew over the same
 * preferences. Where the stored form matters, a test also looks at the raw preference entries or
 * damages them. Saves that are not awaited at once advance while Frames or Seconds run, so the
 * place of those calls between the requests is part of what is tested. Data and Volume fetch the
 * current service at each use and so follow a restart.
 */
using Talvori.Data;
using Tumble.Storage;
using Tumble.Time;

namespace Talvori.Tests.Data;

public class DataServiceTests : DataTest
{
    [Fact]
    public async Task Settings_survive_a_restart()
    {
        Restart();
        Assert.Equal(1, Volume.Value);
        Volume.Value = 0.25f;
        Data.GetProperty("name", "")!.Value = "Jörg";
        Assert.True(await Data.SaveImmediately("Local"));

        Restart();
        Assert.Equal(0.25f, Volume.Value);
        Assert.Equal("Jörg", Data.GetProperty("name", "")!.Value);
        // A short text fits into one chunk, so the metadata entry names just that one.
        Assert.Equal("chunk_0_0", Prefs.GetString("dict_formatter_meta_0"));
        Assert.False(Prefs.Has("dataServiceCurrentProfileId"));
    }

    [Fact]
    public void Pausing_and_quitting_save_the_settings()
    {
        Restart();
        Volume.Value = 0.5f;
        // No save is called here, so pausing alone has to store 0.5 before the restart reads it.
        App.SetPaused(true);
        Restart();
        Assert.Equal(0.5f, Volume.Value);
        // Set while the program is paused, so it can only be stored by what happens on resuming or
        // quitting.
        Volume.Value = 0.75f;
        App.SetPaused(false);
        Assert.True(Prefs.Has("chunk_0_0"));
        App.Quit();
        Frames(3);
        Restart();
        Assert.Equal(0.75f, Volume.Value);
    }

    [Fact]
    public async Task A_property_asked_for_early_gets_its_stored_value_later()
    {
        Restart();
        Volume.Value = 0.5f;
        await Data.SaveAllImmediately();

        // The core is reset but not begun, so the new service is asked for a property before it
        // has been initialized and can only hand out the default of 1.
        Core.Reset(FrameworkServices);
        var service = new DataService();
        var volume = service.GetProperty("volume", 1f)!;
        ExpectError("Property will not be saved");
        var heard = new List<float>();
        volume.ValueChanged += heard.Add;
        ((ICoreServiceBase)service).Initialize();
        // Initialization puts the stored 0.5 into the object already handed out and tells its
        // listeners once. The container then uses that same object, so a change made through the
        // early reference is saved like any other.
        Assert.Equal([0.5f], heard);
        Assert.Same(volume, service.GetProperty("volume", 1f, "Local"));
        volume.Value = 0.6f;
        Assert.True(await service.SaveImmediately("Local"));
        Restart();
        Assert.Equal(0.6f, Volume.Value);
    }

    [Fact]
    public async Task Saves_that_come_while_a_container_is_saved_run_together_afterwards()
    {
        Restart();
        var diary = new List<string>();
        Data.WillSaveContainer += key => diary.Add("will save " + key);
        Data.SavingContainerSucceeded += key => diary.Add("saved " + key);
        Volume.Value = 0.1f;
        var first = Data.Save("Local");
        Volume.Value = 0.2f;
        var second = Data.Save("Local");
        var third = Data.SaveProperty("volume");
        // The first save has announced itself but not finished. The second and third wait for it
        // and share one further run, so three requests leave two pairs in the diary.
        Assert.False(first.IsCompleted);
        Assert.Equal(["will save Local"], diary);
        Frames(10);
        Assert.True(await first && await second && await third);
        Assert.Equal(["will save Local", "saved Local", "will save Local", "saved Local"], diary);

        Volume.Value = 0.3f;
        // The slow save began with 0.3, and the immediate one stores 0.4 before it ends. The slow
        // one must still report success without putting the older value back.
        var slow = Data.Save("Local");
        Volume.Value = 0.4f;
        Assert.True(await Data.SaveImmediately("Local"));   // overtakes the other
        Frames(10);
        Assert.True(await slow);
        Restart();
        Assert.Equal(0.4f, Volume.Value);
    }

    [Theory]
    [InlineData("TaskSaveRequestBatcher")]
    [InlineData("RoutineSaveRequestBatcher")]
    public void An_aggressive_container_is_saved_at_every_change_and_a_batching_one_after_a_moment(string batcher)
    {
        Restart($$"""
            {"saveRequestBatcherTypeName":"{{batcher}}","dataContainers":[{"key":"Eager","uniqueDataIdentifier":"e","savingMode":"Aggresive"},
                {"key":"Lazy","uniqueDataIdentifier":"l","enableSaveBatching":true,"saveBatchingDuration":0.5}]}
            """);
        errors.Clear();   // neither says how it is stored: the preferences stand in
        int saves = 0;
        Data.WillSaveContainer += _ => saves++;
        var eager = Data.GetProperty("eager", 0, "Eager")!;
        eager.Value = 5;
        // No save is called for the eager container. The change itself must have stored 5, or the
        // restart would give the default 0.
        Restart();
        errors.Clear();
        Assert.Equal(5, Data.GetProperty("eager", 0, "Eager")!.Value);

        Data.WillSaveContainer += _ => saves++;
        Data.GetProperty("lazy", 0, "Lazy")!.Value = 6;
        var all = new[] { Data.Save("Lazy"), Data.Save("Lazy"), Data.Save("Lazy") };
        // The batching window is 0.5 seconds: after 0.4 nothing is saved, and after 0.7 a single
        // save has completed all three tasks. Both batchers have to behave alike.
        Seconds(0.4f);
        Assert.Equal(0, saves);
        Seconds(0.3f);
        Assert.Equal(1, saves);
        Assert.All(all, save => Assert.True(save.IsCompletedSuccessfully));
    }

    [Fact]
    public async Task Unreadable_data_is_dumped_and_never_overwritten()
    {
        Restart();
        Volume.Value = 0.5f;
        await Data.SaveAllImmediately();
        // Damages the chunk directly in the preferences, while the metadata entry still points to
        // it.
        Prefs.SetString("chunk_0_0", "damaged!");

        Restart();
        ExpectError("Marking container as corrupted");
        Assert.False(Data.IsDataFormatCorrect("Local"));
        string dump = Assert.Single(Directory.GetFiles(Path.Combine(Folders.Data, "DataContainerDump")));
        Assert.Equal("damaged!", File.ReadAllText(dump));
        Restart();
        Assert.Single(Directory.GetFiles(Path.GetDirectoryName(dump)!));   // the same again says nothing new
        // The property can still be changed in memory, but saving its container gives false and
        // the damaged text stays in place.
        Volume.Value = 0.7f;
        Assert.False(await Data.SaveImmediately("Local"));
        ExpectError("after data has been corrupted");
        Assert.Equal("damaged!", Prefs.GetString("chunk_0_0"));
    }

    /// <summary>
    /// The first form keeps each property in a preference entry under its own key, the second packs
    /// the container into one text that is cut into chunks. A definition history lists the forms
    /// from oldest to newest; data is looked for in the older ones and stored in the last.
    /// </summary>
    const string OldStorage = """{"providerTypeName":"Talvori.Data.StoredDataProvider","formatterTypeName":"Talvori.Data.DictionaryContainerFormatter","serializationFormat":"Json"}""";
    const string NewStorage = """{"providerTypeName":"Talvori.Data.StoredDataProvider","formatterTypeName":"Talvori.Data.StringContainerToDictionaryProviderFormatter"}""";

    [Fact]
    public async Task Data_of_an_older_release_is_found_converted_and_stored_anew()
    {
        Restart($$"""{"dataContainers":[{"key":"Local","uniqueDataIdentifier":"0","dataContainerDefinitionHistory":[{{OldStorage}}]}]}""");
        Volume.Value = 0.25f;
        Assert.True(await Data.SaveImmediately("Local"));
        Assert.Contains("storedValue", Prefs.GetString("volume"));

        string converter = typeof(Doubler).FullName!;
        // The two converters run one after the other, each doubling the value: 0.25 becomes 0.5
        // and then 1.
        Restart($$"""
            {"dataContainers":[{"key":"Local","uniqueDataIdentifier":"0","dataContainerDefinitionHistory":[{{OldStorage}},{{NewStorage}}],
                "propertiesDefinitions":[{"key":"volume","converters":["{{converter}}","{{converter}}"]}]}]}
            """);
        Assert.Equal(1, Volume.Value);
        // The start has already written the new form, before the explicit save below.
        Assert.True(Prefs.Has("chunk_0_0"));
        Assert.True(await Data.SaveImmediately("Local"));
        // A restart without a section leaves the last shipped configuration in force, so the
        // converters are still listed here.
        Restart();
        Assert.Equal(1, Volume.Value);   // not converted twice
    }

    [Theory]
    [InlineData(NewStorage)]
    [InlineData(OldStorage)]
    public async Task A_property_that_moves_is_always_stored_somewhere(string storage)
    {
        Restart($$"""
            {"dataContainers":[{"key":"Local","uniqueDataIdentifier":"0","dataContainerDefinitionHistory":[{{storage}}]},
                {"key":"Other","uniqueDataIdentifier":"1","dataContainerDefinitionHistory":[{{storage}}]}]}
            """);
        Volume.Value = 0.5f;
        await Data.SaveAllImmediately();
        var saved = new List<string>();
        Data.SavingContainerSucceeded += saved.Add;
        var move = Data.MoveProperties("Local", "Other");
        var late = Data.Save("Local");
        Frames(10);
        Assert.True(await move && await late);
        // The target is saved before the source, so a move cut short leaves the property in both
        // containers rather than in neither. The second Local is the save requested while the move
        // was running.
        Assert.Equal(["Other", "Local", "Local"], saved);
        Assert.Contains("volume", Data.GetProperties("Other"));
        Restart();
        Assert.Equal(0.5f, Data.GetProperty("volume", 1f, "Other")!.Value);
        Assert.Empty(Data.GetProperties("Local"));
    }

    [Fact]
    public async Task A_property_with_an_entry_of_its_own_keeps_it_when_it_moves()
    {
        Restart($$"""
            {"dataContainers":[{"key":"Local","uniqueDataIdentifier":"0","dataContainerDefinitionHistory":[{{OldStorage}}]},
                {"key":"Other","uniqueDataIdentifier":"1","dataContainerDefinitionHistory":[{{OldStorage}}]}]}
            """);
        Volume.Value = 0.5f;
        await Data.SaveAllImmediately();
        // In this form both containers keep volume under the same preference entry, so Local must
        // not remove that entry when it gives the property up.
        Assert.True(await Data.MoveProperties("Local", "Other"));
        Prefs.SetString("dict_formatter_meta_0", "volume");   // as if the old container couldn't be saved
        Restart();
        Assert.Equal(0.5f, Data.GetProperty("volume", 1f, "Other")!.Value);
        // Local's metadata names volume again although the property now belongs to Other. Saving
        // Local has to leave the entry alone, while deleting the property itself removes it.
        Assert.True(await Data.SaveImmediately("Local"));
        Assert.True(Prefs.Has("volume"));
        Assert.True(await Data.DeletePropertyAndSaveImmediately("volume"));
        Assert.False(Prefs.Has("volume"));
    }

    [Fact]
    public async Task Deleted_properties_are_gone_after_a_restart()
    {
        Restart();
        Volume.Value = 0.5f;
        Data.GetProperty("a", 1);
        Data.GetProperty("b", 1);
        Data.GetTemporaryProperty("temporary", 1);
        await Data.SaveAllImmediately();

        // A key named twice fails the whole request and removes nothing: a is still there to be
        // deleted together with b below. Unknown keys and temporary properties give false as well.
        Assert.False(await Data.DeletePropertiesAndSaveImmediately(["a", "a"]));
        Assert.False(await Data.DeletePropertyAndSaveImmediately("none"));
        Assert.False(await Data.DeletePropertyAndSaveImmediately("temporary"));
        Assert.True(await Data.DeletePropertiesAndSaveImmediately(["a", "b"]));
        Assert.False(Data.ContainsPropertyKey("a"));
        Restart();
        Assert.Equal(["volume"], Data.GetProperties("Local").Keys);

        Assert.True(await Data.ClearAll());
        // Clearing has removed volume from its container, so there is nothing left to save under
        // that key.
        Assert.True(await Data.SavePropertyImmediately("volume") is false);
        Restart();
        Assert.Empty(Data.GetProperties("Local"));
        Assert.False(Prefs.Has("dict_formatter_meta_0"));
    }

    [Fact]
    public async Task Each_profile_has_settings_of_its_own()
    {
        Restart("""{"saveAllDataOnDeinitialization":true,"profiles":[{"key":"Anna","uniqueIdentifier":""},{"key":"Ben","uniqueIdentifier":"b"}]}""");
        Assert.Equal("Anna", Data.CurrentProfileKey);
        // Not saved by hand: saveAllDataOnDeinitialization stores it when the switch to Ben shuts
        // the service down, and it is found again on the return to Anna.
        Volume.Value = 0.1f;
        var old = Data;
        // An unknown profile is passed over. A known one restarts the framework, so Data is a new
        // object afterwards and references to the old service are out of date.
        Data.SwitchProfile("Nobody");
        Data.SwitchProfile("Ben");
        Frames(10);
        Assert.NotSame(old, Data);
        Assert.Equal("Ben", Data.CurrentProfileKey);
        Assert.Equal(1, Volume.Value);
        Volume.Value = 0.2f;
        await Data.SaveAllImmediately();
        // Ben's identifier b stands before the # in the names of his entries, which keeps them
        // apart from Anna's.
        Assert.True(Prefs.Has("b#chunk_0_0"));

        Data.SwitchProfile("Anna");
        Frames(10);
        Assert.Equal(0.1f, Volume.Value);
        Assert.Equal([false, false], (await Data.GetProfilesStates()).States.Select(state => state.IsEmpty));
        Assert.True(await Data.ClearProfileData("Ben"));
        Assert.True((await Data.GetProfileState("Ben")).State.IsEmpty);
        Assert.False(Prefs.Has("b#chunk_0_0"));
    }

    [Fact]
    public void A_key_stands_for_one_type_in_one_container()
    {
        Restart();
        // Asking for an int under a key that holds a float gives null and an error. The empty text
        // is there to fail the assertion should the first request, with the right type, give null.
        Assert.Null(Data.GetProperty("volume", 1f) is null ? "" : Data.GetProperty("volume", 1));
        ExpectError("was already created with different type");
        // A wrong container, unlike a wrong type, is reported but still yields the existing
        // property.
        Assert.Same(Volume, Data.GetProperty("volume", 1f, "Internal"));
        ExpectError("from two different data containers: 'Local' and 'Internal'");
        Assert.Equal(typeof(float), Data.GetPropertyValueType("volume"));
        // Asking for a temporary property in the ordinary way returns the same object and makes it
        // a listed member of Local.
        Assert.Same(Data.GetTemporaryProperty("t", 1), Data.GetProperty("t", 1));
        Assert.Contains("t", Data.GetProperties("Local"));
    }

    [Theory]
    [InlineData(262_139, 1)]
    [InlineData(262_140, 2)]
    [InlineData(600_000, 3)]
    [InlineData(0, 0)]
    public void Long_texts_are_cut_into_entries(int length, int entries)
    {
        var formatter = new StringContainerToDictionaryProviderFormatter();
        // Leaves three entries behind, so that the next push has to name those it no longer needs.
        // One entry holds up to 262,139 characters: 262,140 make two entries and leave one key to
        // remove, and an empty text makes none and leaves three.
        formatter.PushData(new string('x', 700_000), "0");
        // A repeating alphabet, unlike a run of one letter, shows when chunks are joined in the
        // wrong order.
        string text = new([.. Enumerable.Range(0, length).Select(i => (char)('a' + i % 26))]);
        formatter.PushData(text, "0");
        Assert.Equal(entries, formatter.GetAllData().Count);
        Assert.Equal(3 - entries, formatter.KeysToRemove.Count);
        Assert.Equal(text, formatter.PullData());
    }
}
