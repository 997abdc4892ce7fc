/*
 * Draws the sea as one strip of four corners, with colours and view from the shared Scene block.
 * Draw binds no textures, so units 1 to 3 must be filled beforehand.
 */
using System.Numerics;
using Hurtle.Desktop.Gl;
using Tumble.Drawing;

namespace Hurtle.Desktop.World;

sealed unsafe class SeaSurface
{
    readonly Shader shader;
    readonly Uniform reach, drift;

    public SeaSurface(string shadowTaps)
    {
        shader = new Shader("world/shaders/sea.glsl", shadowTaps);
        shader.Share("Scene", SceneBlock.Binding);
        shader.SetSampler("pattern", 2);
        shader.SetSampler("shadows", 1);
        shader.SetSampler("shoreDistance", 3);
        (reach, drift) = (shader.Find("reach"), shader.Find("drift"));
    }

    public void Draw(Sea sea, float far)
    {
        shader.Use();
        reach.Set(far);
        drift.Set(sea.Drift);
        // No buffer feeds the corners: the shader has only their numbers to place them by.
        VertexArray.None.Bind();
        GL.DrawArrays(GL.TriangleStrip, 0, 4);
    }
}
