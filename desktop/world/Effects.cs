/*
 * Draws a view's effects in two steps: DrawFlat lays strips on the ground and then draws sprites,
 * DrawAir draws strips in the air and then sparks. DrawFlat alone builds the list that both read,
 * so it has to run first for each view. Both kinds of strips go through one buffer, refilled for
 * each draw.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Hurtle.Desktop.Gl;
using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>Draws particles and strips, three draws in all, and sprites.</summary>
sealed unsafe class Effects
{
    readonly Shader stripShader = new("world/shaders/strip.glsl"), sparkShader = new("world/shaders/spark.glsl");
    readonly GpuBuffer stripBuffer = new(GL.ArrayBuffer), sparkBuffer = new(GL.ArrayBuffer);
    readonly VertexArray strips = new(), sparks = new();
    readonly Uniform right, up, sunInView;
    readonly EffectList list = new();
    readonly Sprites sprites = new();

    public Effects()
    {
        stripShader.Share("Scene", SceneBlock.Binding);
        sparkShader.Share("Scene", SceneBlock.Binding);
        (right, up, sunInView) = (sparkShader.Find("right"), sparkShader.Find("up"), sparkShader.Find("sunInView"));

        strips.Bind();
        stripBuffer.Bind();
        VertexArray.Input(0, 3, GL.Float, sizeof(StripVertex), 0);
        VertexArray.Input(1, 4, GL.UnsignedByte, sizeof(StripVertex), 12);

        sparks.Bind();
        sparkBuffer.Bind();
        // These inputs advance once a spark, not once a corner. The offsets have to match the
        // layout of Spark: eight floats fill bytes 0 to 31, four single bytes follow at 32 and a
        // last float at 36.
        VertexArray.Input(0, 4, GL.Float, sizeof(Spark), 0, perInstance: true);
        VertexArray.Input(1, 4, GL.Float, sizeof(Spark), 16, perInstance: true);
        VertexArray.Input(2, 4, GL.UnsignedByte, sizeof(Spark), 32, perInstance: true);
        VertexArray.Input(3, 1, GL.Float, sizeof(Spark), 36, perInstance: true);
    }

    /// <summary>Marks on the ground and flat pictures: before anything that one sees through.</summary>
    public void DrawFlat(in View view, LiveTargets live)
    {
        list.Build(view);
        GL.Enable(GL.PolygonOffsetFill);
        // Negative values pull the marks towards the eye in depth, so that they don't flicker
        // against the ground they lie on. It is switched off again before the sprites.
        GL.PolygonOffset(-1, -4);
        DrawStrips(list.OnGround);
        GL.Disable(GL.PolygonOffsetFill);
        sprites.Draw(list.Sprites, live);
    }

    public void DrawAir(in View view, Vector3 toSun)
    {
        DrawStrips(list.InAir);
        if (list.Sparks.IsEmpty)
            return;
        sparkShader.Use();
        right.Set(view.Right);
        up.Set(view.Up);
        // The sun's direction along the view's own axes, with z pointing back at the viewer: a sun
        // right behind the camera gives (0, 0, 1).
        sunInView.Set(new Vector3(Vector3.Dot(toSun, view.Right), Vector3.Dot(toSun, view.Up), -Vector3.Dot(toSun, view.Forward)));
        sparkBuffer.Set(list.Sparks);
        sparks.Bind();
        GL.DrawArraysInstanced(GL.TriangleStrip, 0, 4, list.Sparks.Length);
    }

    void DrawStrips(ReadOnlySpan<StripVertex> vertices)
    {
        if (vertices.IsEmpty)
            return;
        stripShader.Use();
        stripBuffer.Set(vertices);
        strips.Bind();
        GL.DrawArrays(GL.Triangles, 0, vertices.Length);
    }
}
