using Tumble.Content;
using Tumble.Objects;

namespace Hurtle.Tests.Level;

/// <summary>Every scene of the showroom is read without a fault and runs for a while without one.</summary>
public class ShowroomTests : GameTest
{
    [Fact]
    public void The_showroom_has_no_faults() => Assert.Empty(ContentCheck.Run("showroom"));

    public static TheoryData<string> AllScenes =>
        [.. new[] { "common", "builds/Brasmoor" }.SelectMany(files => Directory.GetFiles(Path.Combine(GameContent, files, "scenes/showroom")))
            .Select(f => "showroom/" + Path.GetFileNameWithoutExtension(f))];

    [Theory]
    [MemberData(nameof(AllScenes))]
    public void A_scene_of_the_showroom_runs(string name)
    {
        Scenes.Load(name);
        Seconds(8);
        Assert.All(Find.All<Component>(), c => Assert.True(float.IsFinite(c.Transform.Position.Length())));
    }
}
