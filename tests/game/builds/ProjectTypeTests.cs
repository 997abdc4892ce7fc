using MultiProject;
using Tumble.Storage;

namespace Hurtle.Tests.Builds;

public class ProjectTypeTests : GameTest
{
    [Theory]
    [InlineData("""{ "projectType": "Brasmor" }""")]
    [InlineData("""{ "projectType": 1 }""")]
    [InlineData("{}")]
    [InlineData("Brasmoor")]
    public void A_build_that_names_no_game_says_so_once_and_goes_by_the_usual_rules(string file)
    {
        Folders.Content = Path.Combine(Folders.Data, "content");
        Directory.CreateDirectory(Path.Combine(Folders.Content, "common"));
        File.WriteAllText(Path.Combine(Folders.Content, "common/MultiProjectTypeConfig.json"), file);

        for (int i = 0; i < 3; i++)
            Assert.Equal(MultiProjectTypeEnum.Unknown, MultiProjectTypeConfig.MultiProjectType);

        Assert.Single(errors);
        ExpectError("MultiProjectTypeConfig");
    }
}
