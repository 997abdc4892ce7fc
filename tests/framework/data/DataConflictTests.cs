/*
 * Plays the part of a storage provider that steps into the loading of a container, either by
 * reporting two differing copies of the data or by refusing the properties just read. Both nested
 * providers are named in the configuration as text, so the static constructor registers them
 * before a Restart has to make them. TwoCopies keeps its entries in memory and exposes its event
 * handlers as fields, so that a test can raise them in the store's order: check begins, conflict,
 * check ended, resolution finished. Wary inherits that storage and adds a veto after loading.
 */
using Talvori.Data;
using Tumble.Content;

namespace Talvori.Tests.Data;

/// <summary>No store of the game holds two copies; this one does.</summary>
public class DataConflictTests : DataTest
{
    public class TwoCopies : DictionaryDataProvider, IDataProvider
    {
        static readonly Task<bool> done = Task.FromResult(true);

        public static TwoCopies Current { get; set; } = null!;

        /// <summary>
        /// The framework makes the provider from its type name, so the newest instance leaves
        /// itself in Current for the test to find. A copy made by hand replaces it too, which is
        /// why the test takes Current into a local first.
        /// </summary>
        public TwoCopies() => Current = this;

        public Dictionary<string, string> Store { get; init; } = [];
        /// <summary>
        /// Delegate fields, because an event can be raised only inside its own class; the interface
        /// events below add the framework's handlers to them.
        /// </summary>
        public Action? WillCheck, Checked;
        public Action<DataUpdateConflict>? Conflict;
        public Action<bool, string?>? Finished;

        event Action? IDataProvider.WillCheckDataConflict { add => WillCheck += value; remove => WillCheck -= value; }
        event Action? IDataProvider.DataConflictChecked { add => Checked += value; remove => Checked -= value; }
        event Action<DataUpdateConflict>? IDataProvider.DataUpdateConflict { add => Conflict += value; remove => Conflict -= value; }
        event Action<bool, string?>? IDataProvider.DataConflictResolutionFinished { add => Finished += value; remove => Finished -= value; }

        public override bool IsAvailable => true;
        public override Task<bool> CanSave() => done;
        protected override string GetString(string key) => Store.GetValueOrDefault(key, "");
        protected override void SetString(string key, string value) => Store[key] = value;
        protected override void DeleteKey(string key) => Store.Remove(key);
        protected override Task<bool> Persist() => done;
    }

    static DataConflictTests()
    {
        TypeRegistry.Add(typeof(TwoCopies), "Tests");
        TypeRegistry.Add(typeof(Wary), "Tests");
    }

    [Fact]
    public async Task The_game_chooses_between_two_copies()
    {
        Restart($$"""
            {"dataContainers":[{"key":"Cloud","uniqueDataIdentifier":"0","initializeConflictingContainers":true,"dataContainerDefinitionHistory":[
                {"providerTypeName":"{{typeof(TwoCopies).FullName}}","formatterTypeName":"Talvori.Data.StringContainerToDictionaryProviderFormatter"}]}]}
            """);
        var provider = TwoCopies.Current;
        var coins = Data.GetProperty("coins", 9, "Cloud")!;
        await Data.SaveImmediately("Cloud");
        // Copies the dictionary while it still holds 9. The later save of 5 reaches only the
        // provider's own Store, and so the two copies differ.
        var other = new TwoCopies { Store = new(provider.Store), DataIdentifier = "0" };
        coins.Value = 5;
        await Data.SaveImmediately("Cloud");

        IDataConflict? asked = null;
        IDataConflictResolutionStatus? ended = null;
        Data.DataConflict += conflict => asked = conflict;
        Data.DataConflictResolutionFinished += status => ended = status;
        var answers = new List<string>();
        provider.WillCheck!();
        // A conflict raised during the check is held back: asked stays null until Checked is
        // raised.
        provider.Conflict!(new(new Dictionary<string, ConflictingDataProviders> { [""] = new(provider, other) },
            () => answers.Add("current"), () => answers.Add("alternative"), () => answers.Add("failed")));
        Assert.Null(asked);
        provider.Checked!();
        Assert.Equal(5, asked!.GetCurrentReadOnlyDataContainer("Cloud")!.GetPropertyValue<int>("coins"));
        Assert.Equal(9, asked.GetAlternativeReadOnlyDataContainer("Cloud", "DefaultProfile")!.GetPropertyValue<int>("coins"));
        Assert.True(Data.IsResolvingConflict);

        // Only the first answer counts, so the second call adds nothing to answers. The conflict
        // remains open until the provider raises Finished.
        asked.UseAlternativeData();
        asked.UseCurrentData();
        Assert.Equal(["alternative"], answers);
        provider.Finished!(true, null);
        Assert.True(ended is { IsSuccessful: true, IsCoreRestartRequired: true });
        Assert.False(Data.IsResolvingConflict);
    }

    [Fact]
    public async Task A_provider_looks_at_the_loaded_properties_and_may_refuse_them()
    {
        Restart($$"""
            {"dataContainers":[{"key":"Cloud","uniqueDataIdentifier":"0","dataContainerDefinitionHistory":[
                {"providerTypeName":"{{typeof(Wary).FullName}}","formatterTypeName":"Talvori.Data.StringContainerToDictionaryProviderFormatter"}]}]}
            """);
        // Wanted starts at 1 and looks is still 0, so the provider refuses and the container stays
        // uninitialized. With Wanted at 0 the second attempt passes and raises looks to 1.
        Assert.False(Data.IsContainerInitialized("Cloud"));
        Wary.Wanted = 0;
        Assert.True(await Data.InitializeDataContainer("Cloud"));
        Assert.True(Data.IsContainerInitialized("Cloud"));
        Assert.Equal(1, Data.GetProperty("looks", 0, "Cloud")!.Value);
    }

    public sealed class Wary : TwoCopies, IDataContainerControllerPropertiesLoadedCallback
    {
        public static int Wanted { get; set; } = 1;

        public async Task<bool> OnPropertiesLoaded(IDataContainerController dataContainerController)
        {
            var looks = dataContainerController.GetProperty<int>("looks")!;
            if (looks.Value < Wanted)
                return false;
            // The save is awaited inside the callback, so the count of Store shows that the value
            // has reached the provider before the container is accepted.
            looks.Value++;
            return await dataContainerController.SaveProperty("looks") && Store.Count > 0;
        }
    }
}
