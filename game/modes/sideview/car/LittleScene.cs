using Tumble.Animation;

namespace Hurtle.Modes.Sideview;

/// <summary>What became of a driver, as a template with the clips "Come" and "Stay": it takes his place. He looks against its z.</summary>
static class LittleScene
{
    /// <summary>Seconds of "Come" that have gone by as it begins: he is in the picture at once.</summary>
    const float OnHisWay = 0.22f;

    internal static SceneObject Begin(SceneObject template, Vector3 ground, Quaternion turn)
    {
        var scene = template.Clone();
        scene.Transform.Place(ground, turn);
        var clips = scene.Get<ClipPlayer>()!;
        clips.usesRealTime = true;   // the world may stand still meanwhile
        clips.Play("Come");
        clips["Come"]!.Time = OnHisWay;
        clips.Queue("Stay");
        return scene;
    }
}
