/*
 * Steps EndScreenTrainAnim by hand from 0 to 1 and notes the factor texts it shows on the way. The
 * scene is built from bare objects: a needle, a line that carries the train, five wagons and two
 * trigger points.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.UI;

namespace Hurtle.Tests.Results;

public class TrainTests : GameTest
{
    [Fact]
    public void Each_wagon_that_falls_lowers_the_factor()
    {
        var canvas = new SceneObject("Canvas", new RectTransform());
        canvas.Add<Canvas>();
        var needle = NewChild(canvas, "Needle", 0).Add<MultiplierIndicator>();
        var line = NewChild(needle.Object, "Line", 0);
        // Kept inactive until its fields are filled, so that the component does not wake up with
        // missing references.
        line.SetActive(false);
        var train = line.Add<EndScreenTrainAnim>();
        (train.animPosition0, train.animPosition1) = (new Vector3(-500, 0, 0), new Vector3(500, 0, 0));
        var wagons = NewChild(line, "Wagons", 0);
        // The wagons trail 100 apart, at 0, -100 and so on to -400, so they reach the edge one
        // after another.
        for (int i = 0; i < 5; i++)
            NewChild(wagons, $"Wagon{i}", -100 * i);
        train.trainParent = wagons.Transform;
        (train.fallTrigger, train.barrierTrigger) = (NewChild(canvas, "Edge", 50).Transform, NewChild(canvas, "Barrier", 400).Transform);
        train.multiplierTxt = NewChild(canvas, "Factor", 0).Add<UiText>();
        line.SetActive(true);
        Frames(1);

        var factors = new List<string>();
        for (int i = 0; i <= 100; i++)
        {
            train.UpdateAnim(i / 100f);
            Frames(1);
            // Repeats are dropped, so 101 steps leave just the changes; a factor that rose again
            // would add an entry and fail the comparison.
            if (factors.Count == 0 || factors[^1] != train.multiplierTxt.Text)
                factors.Add(train.multiplierTxt.Text);
        }

        Assert.Equal(["x6", "x5", "x4", "x3", "x2"], factors);
        Assert.Equal((2, false), (needle.GetCurrentMultiplier(), train.allowLoopSound));
    }

    static SceneObject NewChild(SceneObject parent, string name, float x)
    {
        var o = new SceneObject(name, new RectTransform());
        o.SetParent(parent, keepWorld: false);
        o.Transform.LocalPosition = new Vector3(x, 0, 0);
        return o;
    }
}
