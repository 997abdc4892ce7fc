using Tumble.Animation;
using Tumble.Drawing;

namespace Hurtle.Ragdolls;

/// <summary>
/// Bones without a body, whose clips are the ways in which a driver cheers: each win shows the next. Limp limbs follow them by their own
/// strength; and as long as he is in one piece, the figure that clips move does as they do, but for his landing, and turns to the camera.
/// </summary>
public sealed class Cheers : LedLimbs
{
    readonly List<Transform> shown = [];
    Transform[] bones = [];
    RagdollController? driver;
    float soles;

    protected override void OnCreated() => driver = Object.InParents<RagdollController>();

    protected override void OnLateFrame()
    {
        if (GameManager.win && driver is { ragdollEnabled: true, physicRagdollEnabled: false, anim: { } figure })
            Lead(figure);
    }

    void Lead(ClipPlayer figure)
    {
        if (shown.Count == 0)
        {
            Begin();
            RagdollController.CollectChildren(shown, figure.Transform);
            bones = BonesOf(shown.Select(static limb => limb.Object));
            driver!.SetAnimTransScale(1);
            soles = figure.Transform.LocalPosition.Y;
        }
        var at = driver!.Transform.Position;
        figure.Transform.Place(at + new Vector3(0, soles, 0), Angles.Look(Vectors.Unit(((Camera.Shown?.Transform.Position ?? default) - at).WithY(0))));
        if (driver.IsLanding)
            return;
        figure.Stop();
        for (int i = 0; i < bones.Length; i++)
            shown[i].LocalRotation = bones[i].LocalRotation;
        shown[0].Position = at + new Vector3(0, bones[0].LocalPosition.Y, 0);
    }
}
