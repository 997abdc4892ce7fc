using Talvori.Data;
using Talvori.Data.Configuration;
using Talvori.Serialization.Json;
using Tumble.Content;
using Tumble.Storage;
using Tumble.Time;

namespace Talvori.Tests.Data;

public class DataServiceTests : FrameworkTest
{
    public class Doubler : ISmartPropertyConverter
    {
        public ISmartProperty ConvertSmartProperty(ISmartProperty smartProperty) => new SmartProperty<float>((float)smartProperty.Value! * 2);
    }

    static DataServiceTests() => TypeRegistry.Add(typeof(Doubler), "Tests");

    public DataServiceTests()
    {
        DataConfigNodeExtensions.Reset();
        Prefs.Open(null);
    }

    static IDataService Data => Core.Data!;
    static SmartProperty<float> Volume => Data.GetProperty("volume", 1f)!;

    /// <summary>The next start of the program, with the preferences as they are.</summary>
    void Restart(string? section = null)
    {
        Core.Reset(FrameworkServices);
        DataConfigNodeExtensions.Reset();
        if (section is not null)
        {
            Directory.CreateDirectory(Path.Combine(Folders.Content, "common", "Core"));
            File.WriteAllText(Path.Combine(Folders.Content, "common", "Core", "config.json"), $$"""{"data":{{section}}}""");
            Talvori.Config.ConfigTools.ResetConfigCache();
        }
        Core.Begin();
        Frames(2);
        Assert.True(Core.IsInitialized);
    }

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
        Assert.Equal("chunk_0_0", Prefs.GetString("dict_formatter_meta_0"));
        Assert.False(Prefs.Has("dataServiceCurrentProfileId"));
    }

    [Fact]
    public void Pausing_and_quitting_save_the_settings()
    {
        Restart();
        Volume.Value = 0.5f;
        App.SetPaused(true);
        Restart();
        Assert.Equal(0.5f, Volume.Value);
        Volume.Value = 0.75f;
        App.SetPaused(false);
        Assert.True(Prefs.Has("chunk_0_0"));
        App.Quit();
        Frames(3);
        Restart();
        Assert.Equal(0.75f, Volume.Value);
    }
}
