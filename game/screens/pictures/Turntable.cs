using Tumble.Content;
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>
/// Stands out of sight, with a camera of its own. What is chosen from a list turns on it, and takes the place of its still picture there.
/// </summary>
public sealed class Turntable : Component
{
    /// <summary>The camera, and the one image on which it shows.</summary>
    public RenderToTextureScript screen = null!;

    /// <summary>Degrees a second, and where it begins: as on the still picture.</summary>
    public float speed = 45, start = 150;

    Image? still;
    SceneObject? shown;

    /// <summary>What has no model of its own, such as a hero, keeps its picture.</summary>
    public void Show(string model, Image? picture)
    {
        Clear();
        if (!Alive(picture) || ContentFiles.Find($"models/{model}.glb") is null || Resources.Load<Model>(model) is not { } look)
            return;
        Build(look);
        still = picture;
        still.Enabled = false;
        var image = screen.previewTexture[0];
        image.Object.SetParent(picture.Object.Parent, keepWorld: false);
        image.Transform.LocalPosition = Vector3.Zero;
        image.Object.SetActive(true);
        screen.StartRender();
    }

    /// <summary>The list is closed: nothing is drawn any more. What it showed last stays while it slides away.</summary>
    public void Rest() => screen.StopRender();

    void Clear()
    {
        still.OrNull()?.Enabled = true;
        still = null;
        shown.OrNull()?.SetActive(false);   // it goes at the end of the frame, and the next one comes in this
        Destroy(shown);
        screen.StopRender();
        screen.previewTexture[0].Object.SetActive(false);
    }

    void Build(Model look)
    {
        shown = new SceneObject(look.Name);
        shown.SetParent(Object, keepWorld: false);
        Transform.LocalEuler = new(0, start, 0);
        var parts = new SceneObject[look.Parts.Count];
        for (int i = 0; i < parts.Length; i++)
        {
            var part = look.Parts[i];
            parts[i] = new SceneObject(part.Name);
            parts[i].SetParent(part.Parent < 0 ? shown : parts[part.Parent], keepWorld: false);
            (parts[i].Transform.LocalPosition, parts[i].Transform.LocalRotation, parts[i].Transform.LocalScale) = (part.Position, part.Turn, part.Scale);
            if (part.Mesh is { } mesh)
                parts[i].Add<MeshRenderer>().Mesh = mesh;
            if (part.Name == "Seat")
                Templates.Instantiate("Drivers/clips", parts[i])?.Transform.LocalPosition = new(0, -0.58f, 0);
        }
        var size = look.GetBounds();
        float scale = 1 / MathF.Max(size.Size.Length(), 0.01f);   // all fill the picture alike
        shown.Transform.LocalScale = new Vector3(scale);
        shown.Transform.LocalPosition = -scale * size.Centre.WithY(size.Min.Y);
    }

    protected override void OnFrame()
    {
        if (screen.isRendering)
            Transform.LocalEuler += new Vector3(0, speed * Clock.UnscaledDelta, 0);
    }
}
