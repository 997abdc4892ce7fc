/*
 * Checks how an ending is picked: no ending twice in a row, and one with a condition waits until
 * that condition has been noted.
 */
using Hurtle.Vehicles;
using Tumble.Maths;
using Tumble.Objects;

namespace Hurtle.Tests.Vehicles;

/// <summary>Which of several scenes waits where a run ended.</summary>
public class EndSceneTests : GameTest
{
    [Fact]
    public void One_that_fits_waits_and_never_the_last_one_again_whatever_the_run_throws()
    {
        var several = new SceneObject("Endings").Add<EndScenes>();
        several.scenes = [new("Sulks"), new("Laughs"), new("Pushes")];
        several.scenes[2].Add<Ending>().after = "emptyTank";
        Dice.Seed(1);
        float next = Dice.Real();
        // Seeding again rewinds the dice to the value just read. The last assertion finds it still
        // next, so picking scenes draws nothing from them.
        Dice.Seed(1);
        string Shown() => several.MakeNext()!.Name;
        var first = Enumerable.Range(0, 10).Select(_ => Shown()).ToList();
        Assert.All(first.Zip(first.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
        Assert.DoesNotContain("Pushes", first);
        several.Note("emptyTank");
        Assert.Contains("Pushes", Enumerable.Range(0, 10).Select(_ => Shown()));
        Assert.Equal(next, Dice.Real());
    }
}
