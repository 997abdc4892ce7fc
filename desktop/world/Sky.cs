using System.Numerics;
using Hurtle.Desktop.Gl;
using Tumble.Drawing;
using Tumble.Maths;

namespace Hurtle.Desktop.World;

/// <summary>
/// The sky with its clouds, painted all round into one long picture whenever the air or the sun change, and shown behind everything.
/// </summary>
sealed unsafe class Sky
{
    const int Width = 3072, Height = 768, MostClouds = 56;

    readonly Shader painter = new("world/shaders/sky-panorama.glsl"), cloudPainter = new("world/shaders/cloud.glsl"), shader = new("world/shaders/sky.glsl");
    readonly VertexArray clouds = new();
    readonly GpuBuffer cloudPlaces = new(GL.ArrayBuffer);
    readonly Target panorama = new(Width, Height, hasDepth: false);
    readonly Uniform right, up, forward, shade, light;
    Air? painted;

    /// <summary>All that the panorama depends on.</summary>
    readonly record struct Air(
        Vector4 Top, Vector4 Middle, Vector4 Low, Vector4 Glow, Vector3 Fog, Vector3 Sun, Vector3 SunLight, float Clouds, Colour CloudShade, Colour CloudLight);

    public Sky()
    {
        painter.Share("Scene", SceneBlock.Binding);
        cloudPainter.Share("Scene", SceneBlock.Binding);
        shader.SetSampler("panorama", 0);
        (right, up, forward) = (shader.Find("right"), shader.Find("up"), shader.Find("forward"));
        (shade, light) = (cloudPainter.Find("shade"), cloudPainter.Find("light"));
        clouds.Bind();
        cloudPlaces.Bind();
        VertexArray.Input(0, 4, GL.Float, sizeof(Vector4), 0, perInstance: true);
    }

    /// <summary>Paints the panorama if the air isn't the one that it shows. The scene's block must be set.</summary>
    public void Paint(in SceneBlock scene, Atmosphere air)
    {
        var now = new Air(scene.SkyTop, scene.SkyMiddle, scene.SkyLow, scene.Glow, scene.Fog.AsVector3(), scene.Sun.AsVector3(), scene.SunLight.AsVector3(),
            air.clouds, air.cloudShade, air.cloudLight);
        if (painted == now)
            return;
        painted = now;
        panorama.Begin();
        painter.Fill();

        var places = PlaceClouds(air.clouds);
        cloudPlaces.Set<Vector4>(places);
        cloudPainter.Use();
        shade.Set(air.cloudShade.ToVector().AsVector3());
        light.Set(air.cloudLight.ToVector().AsVector3());
        GL.Enable(GL.Blend);
        GL.BlendFunc(GL.One, GL.OneMinusSourceAlpha);
        clouds.Bind();
        GL.DrawArraysInstanced(GL.TriangleStrip, 0, 4, places.Length);
    }

    /// <summary>Shows it where the target's depth is still clear.</summary>
    public void Show(in View view)
    {
        shader.Use();
        right.Set(view.Right / view.Projection.M11);
        up.Set(view.Up / view.Projection.M22);
        // The picture's middle lies beside the way forward where it was shifted.
        forward.Set(view.Forward - view.Right * (view.Projection.M31 / view.Projection.M11) - view.Up * (view.Projection.M32 / view.Projection.M22));
        panorama.Picture.Bind(0);
        VertexArray.None.Bind();
        GL.DrawArrays(GL.Triangles, 0, 3);
    }

    /// <summary>Way round, height, size and seed of each; small and many near the horizon, large and few above.</summary>
    static Vector4[] PlaceClouds(float amount)
    {
        var chance = new Random(7);
        var places = new List<Vector4>();
        for (int i = 0; i < MostClouds * Math.Clamp(amount, 0, 1); i++)
        {
            float height = 0.05f + 0.60f * MathF.Pow(chance.NextSingle(), 2.2f);
            float size = (0.030f + 0.050f * chance.NextSingle()) * (0.6f + 1.5f * height);
            var cloud = new Vector4(chance.NextSingle() * MathF.Tau, height, size, i);
            places.Add(cloud);
            // Where the picture's ends meet, a cloud stands on both.
            float reach = 4 * size / MathF.Cos(height);
            if (cloud.X < reach)
                places.Add(cloud with { X = cloud.X + MathF.Tau });
            if (cloud.X > MathF.Tau - reach)
                places.Add(cloud with { X = cloud.X - MathF.Tau });
        }
        return [.. places.OrderBy(c => c.Y)];
    }
}
