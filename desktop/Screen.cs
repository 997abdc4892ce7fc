using Hurtle.Desktop.Gl;
using Hurtle.Desktop.UI;
using Hurtle.Desktop.World;
using Tumble.Drawing;
using Tumble.Time;

namespace Hurtle.Desktop;

/// <summary>
/// Puts pictures together: the world as wide as the window, over it texts and keys at the window's full sharpness. A window that is too high
/// has the world's glow above and below.
/// </summary>
sealed unsafe class Screen
{
    readonly UiRenderer ui;
    Target? target, smoothed;
    Blur? blur;
    bool hasBegun;
    int lastWithoutWorld;

    // Made when a picture first shows the world.
    WorldRenderer World => field ??= new();
    Copier Smoothing => field ??= new("world/shaders/smooth.glsl");
    Copier Sharpening => field ??= new("world/shaders/smooth.glsl", "SHARPEN");
    Copier Stretching => field ??= new("world/shaders/stretch.glsl");
    Sides Sides => field ??= new();

    public Screen()
    {
        ui = new UiRenderer { LiveTexture = picture => World.Live.Find(picture) };
        Camera.Photographer = TakePicture;
    }

    /// <param name="size">How large the world is drawn; null for its full size.</param>
    public void Draw(int windowWidth, int windowHeight, WorldSize? size)
    {
        var area = CanvasArea.In(windowWidth, windowHeight);
        var shown = area.World(windowWidth);
        Quality.Window = (shown.Width, shown.Height);
        ui.Paint();
        // What covers everything is to be seen at once, and alone: the rest hasn't found its place yet. It is made ready with the second picture.
        bool isCoverEnough = !hasBegun && ui.HasCover;
        hasBegun = true;
        var world = isCoverEnough || Camera.Shown is not { } camera ? null : DrawWorld(camera, area, shown, size);
        bool hasSides = world is not null && shown.Height < windowHeight;
        var blurred = BlurWorld(isWanted: hasSides || ui.BlursWorld);
        var sharpened = world?.Height < shown.Height ? Sharpen(world) : null;
        GL.BindFramebuffer(GL.Framebuffer, 0);
        GL.Viewport(0, 0, windowWidth, windowHeight);
        if (world is null || shown.Width < windowWidth)   // else the world or its glow covers all
        {
            GL.ClearColor(0.118f, 0.090f, 0.278f, 1);   // the ink of the outlines
            GL.Clear(GL.ColourBit);
        }
        if (hasSides)
            Sides.Draw(blurred!, windowWidth, windowHeight, shown);
        GL.Viewport(shown.X, shown.Y, shown.Width, shown.Height);
        if (sharpened is not null)
            Stretching.Draw(sharpened.Picture);
        else if (world is not null)
            Smoothing.Draw(world.Picture);
        ui.Draw(windowWidth, windowHeight, area.X, area.Y, area.Height, blurred, isCoverEnough);
        GL.Flush();   // who shows it may wait with that
    }

    Target DrawWorld(Camera camera, CanvasArea area, CanvasArea shown, WorldSize? size)
    {
        int height = size?.HeightIn(shown.Width, shown.Height) ?? shown.Height;
        World.Coarseness = size?.Coarseness ?? 1;
        World.IsIdle = !GameRun.Now.IsOn;
        World.Prepare(camera);
        World.Live.Draw(World);
        if (!IsWorldInPlace() && target is not null)
            return target;
        var view = camera.ViewIn(shown.Width > area.Width ? (float)shown.Width / shown.Height : camera.Shape);
        World.Draw(camera, view, Target.Fit(ref target, Math.Max(1, height * shown.Width / shown.Height), height, Preset.Current.Samples));
        target.Resolve();
        return target;
    }

    /// <summary>While a level or a vehicle takes another's place the last picture stays, and a little longer.</summary>
    bool IsWorldInPlace()
    {
        const int UntilCameraFollows = 3;   // frames
        if (!GameManager.IsWorldWhole)
            lastWithoutWorld = Clock.Frame;
        return Clock.Frame - lastWithoutWorld > UntilCameraFollows;
    }

    /// <summary>
    /// What is stretched is smoothed before: that takes several looks for each pixel, and there are fewer of them. And sharpened, as stretching
    /// softens everything.
    /// </summary>
    Target Sharpen(Target world)
    {
        Target.Fit(ref smoothed, world.Width, world.Height, hasDepth: false).Begin();
        Sharpening.Draw(world.Picture);
        return smoothed;
    }

    Texture? BlurWorld(bool isWanted)
    {
        if (isWanted && target is not null)
            return (blur ??= new Blur()).Get(target.Picture);
        blur?.Forget();
        return null;
    }

    Picture? TakePicture(Camera camera, int width, int height)
    {
        using var film = new Target(width, height, Preset.Current.Samples);
        World.Prepare(camera);
        World.Draw(camera, film);
        film.Resolve();
        film.BeginResolved();
        return Read(camera.Name, width, height);
    }

    /// <summary>Reads the target that is bound. OpenGL has the lowest row first, pictures the top one.</summary>
    public static Picture Read(string name, int width, int height, bool isOpaque = false)
    {
        var pixels = new byte[width * height * 4];
        GL.PixelStorei(GL.PackAlignment, 1);
        fixed (byte* first = pixels)
            GL.ReadPixels(0, 0, width, height, GL.Rgba, GL.UnsignedByte, first);
        var row = new byte[width * 4];
        for (int top = 0, bottom = height - 1; top < bottom; top++, bottom--)
        {
            var upper = pixels.AsSpan(top * row.Length, row.Length);
            var lower = pixels.AsSpan(bottom * row.Length, row.Length);
            upper.CopyTo(row);
            lower.CopyTo(upper);
            row.CopyTo(lower);
        }
        if (isOpaque)
            for (int i = 3; i < pixels.Length; i += 4)
                pixels[i] = 255;
        return new Picture(name, width, height, pixels);
    }
}
