using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Shows on a screen what a camera of its own sees: a vehicle that turns, the way ahead.</summary>
public sealed class RenderToTextureScript : Component
{
    /// <summary>The picture's size in pixels, and how many samples each is made from. The desktop smooths as it does everywhere.</summary>
    public struct ResolutionStruct(int width, int height, int antiAliasing)
    {
        public int width = width, height = height, antiAliasing = antiAliasing;

        public ResolutionStruct(int width, int height) : this(width, height, 1) { }
    }

    /// <summary>The picture is filled while the object is on.</summary>
    public bool startStopOnEnable;

    public Camera? previewCamera;
    public List<RawImage> previewTexture = [];
    public ResolutionStruct renderResolution = new(512, 512);

    Picture? previewRender;
    bool isStartDone;

    public bool isRendering { get; private set; }

    protected override void OnFirstFrame()
    {
        if (Alive(previewCamera) && !isRendering)
            previewCamera.Enabled = false;
        isStartDone = true;
        if (startStopOnEnable)
            StartRender();
    }

    protected override void OnEnabled()
    {
        if (isStartDone && startStopOnEnable)
            StartRender();
    }

    protected override void OnDisabled()
    {
        if (isStartDone && startStopOnEnable)
            StopRender();
    }

    protected override void OnDestroyed() => Destroy(previewRender);

    public void StartRender(int width, int height, int antiAliasing)
    {
        renderResolution = new(width, height, antiAliasing);
        StartRender();
    }

    public void StartRender()
    {
        if (isRendering || !Alive(previewCamera))
            return;
        isRendering = true;
        if (!Alive(previewRender) || (previewRender.Width, previewRender.Height) != (renderResolution.width, renderResolution.height))
        {
            Destroy(previewRender);
            previewRender = new Picture("preview", renderResolution.width, renderResolution.height, []);
        }
        previewCamera.picture = previewRender;
        previewCamera.Enabled = true;
        foreach (var image in previewTexture)
        {
            image.picture = previewRender;
            image.Enabled = true;
        }
    }

    /// <summary>Stops filling the picture. What it showed last stays.</summary>
    public void StopRender()
    {
        if (!isRendering)
            return;
        isRendering = false;
        if (!Alive(previewCamera))
            return;
        previewCamera.Enabled = false;
        previewCamera.picture = null;
    }
}
