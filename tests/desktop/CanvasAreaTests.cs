/*
 * Checks that CanvasArea centres a 9:16 area in the window, as with (1000 - 540) / 2 = 230, and
 * maps it to a canvas of 1080 by 1920.
 */
using System.Numerics;
using Hurtle.Desktop;

namespace Hurtle.Tests.Desktop;

public class CanvasAreaTests
{
    [Theory]
    [InlineData(540, 960, 0, 0, 540, 960)]
    [InlineData(1000, 960, 230, 0, 540, 960)]   // the world goes on at both sides
    [InlineData(540, 1000, 0, 20, 540, 960)]
    public void The_game_keeps_its_shape_in_any_window(int width, int height, int x, int y, int areaWidth, int areaHeight)
    {
        var area = CanvasArea.In(width, height);
        Assert.Equal(new CanvasArea(x, y, areaWidth, areaHeight), area);
        // Window y runs down and canvas y up.
        Assert.Equal(new Vector2(0, 1920), area.ToCanvas(new(x, y), height));
        Assert.Equal(new Vector2(1080, 0), area.ToCanvas(new(x + areaWidth, height - y), height));
    }
}
