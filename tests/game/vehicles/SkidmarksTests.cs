/*
 * Checks the band that a wheel leaves on the ground. AddSkidMark returns an index that the wheel
 * hands back next time to join the pieces, with -1 for no mark, and the bounds of the band show
 * what is still drawn.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Objects;

namespace Hurtle.Tests.Vehicles;

public class SkidmarksTests : GameTest
{
    [Fact]
    public void A_band_grows_with_the_way_and_forgets_its_oldest_end()
    {
        var marks = new SceneObject().Add<Skidmarks>();
        Assert.Equal(-1, marks.AddSkidMark(Vector3.Zero, -0.1f, -1));
        int last = marks.AddSkidMark(Vector3.Zero, 3, -1);
        Assert.Equal(last, marks.AddSkidMark(new(0, 0, 0.05f), 1, last));   // too near for a new piece
        // With the mark at 0 this makes 2000, one per metre.
        for (int i = 1; i < 2000; i++)
            last = marks.AddSkidMark(new(0, 0, i), 0.5f, last);
        Frames(1);
        Assert.Equal(2000, marks.numMarks);
        var band = marks.Get<GroundMarks>()!.Bounds;
        Assert.Equal((-marks.markWidth / 2, marks.markWidth / 2), (band.Min.X, band.Max.X));
        // Only the newest maxMarks marks remain, so the band begins near 2000 - maxMarks.
        Assert.InRange(band.Min.Z, 2000 - marks.maxMarks, 2000 - marks.maxMarks + 2);
        Assert.Equal(1999, band.Max.Z);

        marks.ClearSkidmarks();
        Frames(1);
        Assert.Equal((0, true), (marks.numMarks, marks.Get<GroundMarks>()!.Bounds.IsEmpty));

        marks.AddSkidMark(new(0, 0, 2000), 1, last);   // the wheel knows nothing of that
        Frames(1);
        Assert.True(marks.Get<GroundMarks>()!.Bounds.IsEmpty);
    }
}
