/*
 * Checks how the name of the game in a build's config file chooses the game's rules, and what
 * holds when the name is unknown, unreadable or missing. The tests point Folders.Content to a
 * folder of their own before they first ask for the type or the rules.
 */
using MultiProject;
using Tumble.Storage;

namespace Hurtle.Tests.Builds;

public class ProjectTypeTests : GameTest
{
    /// <summary>
    /// A misspelt name, a number, a missing key and text that is not JSON all have to end as
    /// Unknown.
    /// </summary>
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

        // Asked three times, because the error may be reported only once and not at each question.
        for (int i = 0; i < 3; i++)
            Assert.Equal(MultiProjectTypeEnum.Unknown, MultiProjectTypeConfig.MultiProjectType);

        Assert.Single(errors);
        ExpectError("MultiProjectTypeConfig");
    }

    [Fact]
    public void A_new_game_needs_a_page_and_no_code()
    {
        Folders.Content = Path.Combine(Folders.Data, "content");
        Directory.CreateDirectory(Path.Combine(Folders.Content, "common/games"));
        File.WriteAllText(Path.Combine(Folders.Content, "common/MultiProjectTypeConfig.json"), """{ "projectType": "Cartwright" }""");
        // The page sets only the low down force, 9000. The normal one, 10000, has to come from the
        // usual rules, so a page need not be complete.
        File.WriteAllText(Path.Combine(Folders.Content, "common/games/Cartwright.json"), """{ "paysDrift": true, "downForces": { "low": 9000 } }""");

        Assert.Equal(MultiProjectTypeEnum.Unknown, MultiProjectTypeConfig.MultiProjectType);
        Assert.True(GameRules.Now.PaysDrift);
        Assert.Equal((10000, 9000), (GameRules.Now.DownForces.Normal, GameRules.Now.DownForces.Low));
    }

    [Fact]
    public void Without_a_name_the_usual_rules_hold_until_there_is_one()
    {
        string content = Folders.Content;
        // No config file is found here. The answer given meanwhile must not be kept, or the name
        // would go unnoticed once the folder is back.
        Folders.Content = Folders.Data;
        Assert.False(GameRules.Now.PaysDrift);

        Folders.Content = content;

        Assert.True(GameRules.Now.PaysDrift);
    }
}
