using System.Numerics;
using Hurtle.Desktop.Gl;
using Tumble.Drawing;
using Tumble.Time;

namespace Hurtle.Desktop.World;

/// <summary>Draws the world as a camera sees it.</summary>
sealed unsafe class WorldRenderer
{
    /// <summary>Seconds after which the sea is as it was at first, so that its time never grows too large for the card's numbers.</summary>
    const double SeaRound = 1000;

    /// <summary>Pictures from one new shader to the next while nobody plays.</summary>
    const int PicturesBetweenShaders = 6;

    /// <summary>Draws after which the driver is asked to begin. Without a card, it then colours these while it places the next ones.</summary>
    const int DrawsAtOnce = 20;

    readonly GpuMeshes meshes = new();
    readonly GpuBuffer sceneBuffer = new(GL.UniformBuffer);
    readonly DrawList list = new();
    readonly ThingPass things;
    readonly Shadows shadows;
    readonly ShadowRange shadowRange = new();
    readonly ShoreMap shore;
    readonly Texture pattern = Pattern.Make();
    readonly Sky sky = new();
    readonly Effects effects = new();
    readonly SeeThrough seeThrough;
    readonly Dictionary<Preset, ThingShaders> shadersOf = [];
    SceneBlock scene;
    Target? drawnInto;
    bool isLamplit, isNewShaderDue;
    int idlePictures;

    public WorldRenderer()
    {
        things = new ThingPass(meshes);
        shadows = new Shadows(things);
        shore = new ShoreMap(things);
        seeThrough = new SeeThrough(things);
    }

    /// <summary>How much larger than usual things must be to be drawn finely.</summary>
    public float Coarseness { get; set; } = 1;

    /// <summary>
    /// Nobody plays: the time to make shaders that a run will need. On a machine that never had the game, each takes up to half a second.
    /// </summary>
    public bool IsIdle { get; set; }

    /// <summary>Pictures that further cameras fill.</summary>
    public LiveTargets Live { get; } = new();

    /// <summary>Brings shadows, air and shores up to date for the camera that shows; once a picture, before any <see cref="Draw"/>.</summary>
    public void Prepare(Camera camera)
    {
        var preset = Preset.Current;
        meshes.BeginPicture();
        DrawList.BeginPicture();
        var view = camera.View;
        var (sunWay, sunLight) = Sun.Current;
        shadowRange.Follow(camera, preset.ShadowRange);
        shadows.Draw(view, shadowRange, sunWay, preset.ShadowSize, preset.ShadowReach);
        if (Sea.Current is { } sea)
            shore.Update(view, sea.Transform.Position.Y);

        scene.SetAir(Atmosphere.Current, sunWay, sunLight);
        scene.SetSea(Sea.Current, shore.Place);
        isLamplit = scene.SetLamps(view.Eye);
        scene.SunProjection = shadows.Projection;
        scene.NearShadows = shadows.Near;
        scene.Sun.W = 1f / shadows.Map.Width;
        scene.Above.W = shadows.Bias;
        SetView(view);
        sky.Paint(scene, Atmosphere.Current);
    }

    /// <summary>Draws all that the camera sees into a target of its own shape.</summary>
    public void Draw(Camera camera, Target target) => Draw(camera, camera.View, target);

    /// <param name="view">The camera's, or more of the world round it.</param>
    public void Draw(Camera camera, in View view, Target target)
    {
        SetView(view);
        drawnInto = target;
        target.Begin();
        Begin(camera, view);
        var shaders = ShadersNow();
        list.Build(view, Preset.Current.Fineness.PlainerBy(Coarseness));
        things.Load(list);
        isNewShaderDue = IsIdle && camera.picture is null && !list.Groups.IsEmpty && ++idlePictures % PicturesBetweenShaders == 0;
        DrawOpaque(shaders, seaReach: view.IsWide ? camera.far * 2 : camera.far);   // one looks past the corners of the square
        GL.Disable(GL.FaceCulling);
        if (!camera.hasPlainBackground)
            sky.Show(view);

        GL.Enable(GL.Blend);
        GL.BlendFunc(GL.One, GL.OneMinusSourceAlpha);
        GL.DepthMask(0);
        effects.DrawFlat(view, Live);
        GL.Enable(GL.FaceCulling);
        seeThrough.Draw(list, shaders, view);
        if (isNewShaderDue && shaders.UseNewSeeThrough() is { } shading)
        {
            GL.DepthMask(shading == Shading.Bone ? (byte)1 : (byte)0);
            DrawUnseen(shading);
            GL.DepthMask(0);
        }
        GL.Disable(GL.FaceCulling);
        effects.DrawAir(view, scene.Sun.AsVector3());
        GL.DepthMask(1);
        GL.Disable(GL.Blend);
    }

    void Begin(Camera camera, in View view)
    {
        GL.Enable(GL.DepthTest);
        GL.DepthMask(1);
        GL.DepthFunc(GL.LessOrEqual);
        GL.Disable(GL.Blend);
        GL.Enable(GL.FaceCulling);
        GL.CullFace(GL.Back);
        GL.FrontFace(view.IsMirrored ? GL.CounterClockwise : GL.Clockwise);
        if (camera.hasPlainBackground)
        {
            var colour = camera.background;
            GL.ClearColor(colour.R * colour.A, colour.G * colour.A, colour.B * colour.A, colour.A);
        }
        GL.Clear(camera.hasPlainBackground ? GL.ColourBit | GL.DepthBit : GL.DepthBit);
        shadows.Map.Bind(1);
        pattern.Bind(2);
        shore.Distances.Bind(3);
    }

    /// <summary>
    /// The sea comes after the nearest things, which hide much of it, and before the rest: so without a card its many pixels are coloured while
    /// all others are placed.
    /// </summary>
    void DrawOpaque(ThingShaders shaders, float seaReach)
    {
        int drawn = 0;
        foreach (ref readonly var group in list.Groups)
        {
            if (group.Shading >= Shading.Faded)
                continue;
            shaders.Use(group.Shading, group.Mesh.Shines, isLamplit);
            things.Draw(group);
            if (++drawn == DrawsAtOnce)
                DrawSea(shaders, seaReach);
            if (drawn % DrawsAtOnce == 0 && !Quality.HasGraphicsCard)
                GL.Flush();
        }
        if (drawn < DrawsAtOnce)
            DrawSea(shaders, seaReach);
        if (isNewShaderDue && shaders.UseNewOpaque() is { } shading)
            DrawUnseen(shading);
    }

    static void DrawSea(ThingShaders shaders, float reach)
    {
        if (Sea.Current is not { } sea)
            return;
        GL.Disable(GL.FaceCulling);
        shaders.Sea.Draw(sea, reach);
        GL.Enable(GL.FaceCulling);
    }

    /// <summary>Without a card, a shader is made ready by its first draw.</summary>
    void DrawUnseen(Shading shading)
    {
        isNewShaderDue = false;
        GL.Viewport(0, 0, 0, 0);
        things.Draw(list.Groups[0] with { Shading = shading });
        GL.Viewport(0, 0, drawnInto!.Width, drawnInto.Height);
    }

    void SetView(in View view)
    {
        scene.ViewProjection = Depths.ForOpenGL(view.Matrix);
        scene.Eye = new Vector4(view.Eye, (float)(Clock.GameTime % SeaRound));
        sceneBuffer.Set<SceneBlock>(new(in scene));
        sceneBuffer.BindTo(SceneBlock.Binding);
    }

    ThingShaders ShadersNow()
    {
        if (!shadersOf.TryGetValue(Preset.Current, out var shaders))
            shadersOf[Preset.Current] = shaders = new ThingShaders(Preset.Current);
        return shaders;
    }
}
