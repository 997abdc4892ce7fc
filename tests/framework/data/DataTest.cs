using Talvori.Data;
using Talvori.Data.Configuration;
using Tumble.Content;

namespace Talvori.Tests.Data;

/// <summary>Lets a test start the program again, with the preferences as they are.</summary>
public abstract class DataTest : FrameworkTest
{
    public class Doubler : ISmartPropertyConverter
    {
        public ISmartProperty ConvertSmartProperty(ISmartProperty smartProperty) => new SmartProperty<float>((float)smartProperty.Value! * 2);
    }

    static DataTest() => TypeRegistry.Add(typeof(Doubler), "Tests");

    protected static IDataService Data => Core.Data!;
    protected static SmartProperty<float> Volume => Data.GetProperty("volume", 1f)!;

    /// <summary>The next start of the program, with the preferences as they are.</summary>
    protected void Restart(string? section = null)
    {
        Core.Reset(FrameworkServices.Where(type =>   // without those that keep settings of their own
            !type.IsAssignableTo(typeof(Talvori.Localization.ILocalizationService)) && !type.IsAssignableTo(typeof(Talvori.Audio.IAudioService))));
        DataConfigNodeExtensions.Reset();
        if (section is not null)
            ShipConfiguration($$"""{"data":{{section}}}""");
        Core.Begin();
        Frames(2);
        Assert.True(Core.IsInitialized);
    }
}
