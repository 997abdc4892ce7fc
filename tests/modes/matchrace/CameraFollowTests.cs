/*
 * Moves a target about and checks where the camera rig that follows it comes to rest, with its
 * height limited to between 0 and 2.
 */
using System.Numerics;
using Hurtle.Modes.MatchRace;
using Tumble.Objects;

namespace Hurtle.Tests.Modes.MatchRace;

public class CameraFollowTests : GameTest
{
    [Fact]
    public void It_goes_where_its_form_goes_and_an_axis_is_held_once_it_was_between_its_limits()
    {
        var form = new SceneObject("Form");
        var rig = New<CameraFollow>(c => (c.useLimits_Y, c.limitsMinMax_Y, c.target) = (true, new Vector2(0, 2), form.Transform));
        // It starts at 5, outside the limits, so at first it may follow the form up to 4. Only
        // after the form at 1 has brought it inside does the next 4 stop at 2.
        rig.Transform.Position = new Vector3(0, 5, 0);
        form.Transform.Position = new Vector3(10, 4, 0);
        Seconds(1);
        Assert.Equal(new Vector3(10, 4, 0), rig.Transform.Position, (a, b) => Vector3.Distance(a, b) < 0.05f);

        form.Transform.Position = new Vector3(20, 1, 0);
        Seconds(1);
        form.Transform.Position = new Vector3(20, 4, 0);
        Seconds(1);
        Assert.Equal(new Vector3(20, 2, 0), rig.Transform.Position, (a, b) => Vector3.Distance(a, b) < 0.05f);

        rig.SetTarget(null);
        form.Transform.Position = Vector3.Zero;
        Seconds(1);
        Assert.Equal(20, rig.Transform.Position.X, 0.05f);
    }
}
