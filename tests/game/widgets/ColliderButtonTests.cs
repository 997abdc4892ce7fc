/*
 * Checks when a box in the scene counts as pressed by the pointer, and what may stand in the way.
 * The constructor puts a trigger box and a button straight ahead of the camera and writes each
 * button event as a word into `heard`. `Press` aims, holds and lets go, and the tests compare the
 * words and their order.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.UI;

namespace Hurtle.Tests.Widgets;

public class ColliderButtonTests : GameTest
{
    /// <summary>
    /// The test framework creates the class anew for each test, so the list starts empty each time.
    /// </summary>
    readonly List<string> heard = [];

    public ColliderButtonTests()
    {
        new SceneObject("Touch").Add<EventSystem>();
        new SceneObject("Eye").Add<Camera>();
        // Stands between the camera and the sign at 10, but as a trigger it must not catch the
        // press.
        NewBox("Zone", distance: 3).IsTrigger = true;
        var sign = NewBox("Sign", distance: 10).Object.Add<ColliderButton>();
        sign.OnButtonDown.Add(() => heard.Add("down"));
        sign.OnButtonUp.Add(() => heard.Add("up"));
        sign.OnButtonUpAsButton.Add(() => heard.Add("pressed"));
        Frames(2);
    }

    static BoxCollider NewBox(string name, float distance)
    {
        var o = new SceneObject(name);
        o.Transform.Position = new Vector3(0, 0, distance);
        return o.Add<BoxCollider>();
    }

    static void Press(float x, float seconds)
    {
        Controls.MovePointer(new Vector2(x, 960));
        Controls.SetPointer(true);
        Seconds(seconds);
        Controls.SetPointer(false);
        // Gives the release time to reach the listeners before a test reads `heard`.
        Frames(2);
    }

    [Fact]
    public void A_thing_in_the_world_can_be_pressed_through_what_is_not_seen()
    {
        Press(540, seconds: 0.2f);
        Assert.Equal(["down", "up", "pressed"], heard);

        Press(60, seconds: 0.2f);   // beside it
        Assert.Equal(3, heard.Count);
        Press(540, seconds: 0.7f);  // too long for a press
        // The first press left three words, so the slice holds only what the long one added: no
        // "up" and no "pressed".
        Assert.Equal(["down"], heard[3..]);
    }

    [Fact]
    public void What_lies_before_it_is_pressed_in_its_place()
    {
        // Not a trigger, unlike the zone, so it takes the press and the sign does not even hear
        // "down".
        NewBox("Wall", distance: 5);
        Frames(1);

        Press(540, seconds: 0.2f);

        Assert.Empty(heard);
    }

    [Fact]
    public void What_leads_to_a_sibling_game_springs_back_however_long_it_was_held()
    {
        var sign = Find.First<ColliderButton>()!.Object;
        sign.Add<AnimatedObject>().OnAnimationRevertStartEvent.Add(() => heard.Add("back"));
        sign.Add<DisplayAppButton>();
        Frames(2);

        // The same 0.7 seconds that end a plain press without a further word must still bring the
        // revert event here.
        Press(540, seconds: 0.7f);

        Assert.Equal(["down", "back"], heard);
    }
}
