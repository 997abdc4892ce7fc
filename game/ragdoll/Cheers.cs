using Tumble.Animation;
using Tumble.Drawing;

namespace Hurtle.Ragdolls;

/// <summary>
/// Bones without a body, whose clips are the ways in which a driver cheers: each win shows the next. Limp limbs follow them by their own
/// strength; and as long as he is in one piece, the figure that clips move does as they do, and turns to the camera.
/// </summary>
public sealed class Cheers : Component
{
    readonly List<Transform> shown = [];
    Transform[] bones = [];
    RagdollController? driver;

    protected override void OnCreated() => driver = Object.InParents<RagdollController>();

    /// <summary>The bone for each limb of a figure, the pelvis first: by its name, as each model has its limbs in an order of its own. The pelvis' place is how much higher he is than on straight legs.</summary>
    public Transform[] BonesOf(IEnumerable<SceneObject> limbs)
    {
        var all = new List<Transform>();
        RagdollController.CollectChildren(all, Transform);
        return [.. limbs.Select(limb => all.Find(bone => bone.Name == limb.Name)!)];
    }

    /// <summary>Chooses the next way, once a run.</summary>
    public void Begin()
    {
        if (Get<ClipPlayer>() is { IsPlaying: false } ways)
            ways.Play(Rota.Next(ways.Names, static way => way)!);
    }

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
        }
        figure.Stop();
        var at = driver!.Transform.Position;
        figure.Transform.Place(at, Angles.Look(Vectors.Unit(((Camera.Shown?.Transform.Position ?? default) - at).WithY(0))));
        for (int i = 0; i < bones.Length; i++)
            shown[i].LocalRotation = bones[i].LocalRotation;
        shown[0].Position = at + new Vector3(0, bones[0].LocalPosition.Y, 0);
    }
}
