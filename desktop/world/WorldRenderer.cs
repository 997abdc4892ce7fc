using System.Numerics;
using Hurtle.Desktop.Gl;
using Tumble.Drawing;
using Tumble.Time;

namespace Hurtle.Desktop.World;

/// <summary>Draws the world as a camera sees it: shadows, things, sea, sky, marks, see-through bodies, effects.</summary>
sealed unsafe class WorldRenderer
{
    readonly GpuMeshes meshes = new();
    readonly GpuBuffer sceneBuffer = new(GL.UniformBuffer);
    readonly DrawList list = new();
    readonly ThingPass things;
    readonly Shadows shadows;
    readonly Texture pattern = Pattern.Make();
    readonly ShoreMap shore;
    readonly Sky sky = new();
    readonly Dictionary<Preset, ThingShaders> shadersOf = [];
    SceneBlock scene;

    public WorldRenderer()
    {
        things = new ThingPass(meshes);
        shadows = new Shadows(things);
        shore = new ShoreMap(things);
    }

    public int Draws => things.Draws;
    public int Triangles => things.Triangles;

    public void Draw(Camera camera, Target target)
    {
        var preset = Preset.Current;
        var air = Atmosphere.Current;
        things.Draws = things.Triangles = 0;
        DrawList.BeginPicture();
        var view = camera.View;

        var (sunWay, sunLight) = Sun.Current;
        shadows.Draw(view.Eye + view.Forward * preset.ShadowRange * 0.64f, sunWay, preset.ShadowRange, preset.ShadowSize);
        scene.SetAir(air, sunWay, sunLight);
        SetView(view, preset);
        var sea = Sea.Current;
        if (sea is not null)
        {
            (scene.Sea, scene.SeaPatch, scene.SeaShallow) = (SceneBlock.Light(sea.water), SceneBlock.Light(sea.patches), SceneBlock.Light(sea.shallows));
            shore.Update(view, sea.Transform.Position.Y);
        }
        scene.ShoreMap = sea is null ? new Vector4(0, 0, 0, -1e6f) : shore.Place;
        sceneBuffer.Set<SceneBlock>(new(in scene));
        sceneBuffer.BindTo(SceneBlock.Binding);
        sky.Paint(scene, air);

        target.Begin();
        GL.Enable(GL.DepthTest);
        GL.DepthMask(1);
        GL.DepthFunc(GL.LessOrEqual);
        GL.Disable(GL.Blend);
        GL.Enable(GL.FaceCulling);
        GL.FrontFace(GL.Clockwise);
        GL.Clear(GL.DepthBit);
        shadows.Map.Bind(1);
        pattern.Bind(2);
        shore.Distances.Bind(3);

        if (!shadersOf.TryGetValue(preset, out var shaders))
            shadersOf[preset] = shaders = new ThingShaders(preset);
        list.Build(view, preset.Fineness);
        things.Load(list);
        foreach (ref readonly var group in list.Groups)
        {
            shaders.Use(group.Shading);
            things.Draw(group);
        }
        GL.Disable(GL.FaceCulling);
        if (sea is not null)
            shaders.Sea.Draw(sea, camera.far);
        sky.Show(view);
        DrawGlass(shaders);
        meshes.EndPicture();
    }

    void DrawGlass(ThingShaders shaders)
    {
        GL.Enable(GL.FaceCulling);
        GL.Enable(GL.Blend);
        GL.BlendFunc(GL.One, GL.OneMinusSourceAlpha);
        GL.DepthMask(0);
        foreach (ref readonly var group in list.Groups)
        {
            if (group.Mesh.OpaqueIndices == group.Mesh.Indices.Length)
                continue;
            shaders.UseForGlass(group.Shading);
            things.Draw(group, glass: true);
        }
        GL.DepthMask(1);
        GL.Disable(GL.Blend);
    }

    void SetView(in View view, Preset preset)
    {
        scene.ViewProjection = Depths.ForOpenGL(view.Matrix);
        scene.SunProjection = shadows.Projection;
        scene.Eye = new Vector4(view.Eye, Clock.Now);
        scene.Sun.W = 1f / preset.ShadowSize;
        scene.SunLight.W = 1.5f;
        scene.Above.W = (0.03f + 1.2f * preset.ShadowRange / preset.ShadowSize) / 300;
    }
}
