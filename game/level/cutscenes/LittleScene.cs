using Tumble.Animation;

namespace Hurtle.Levels;

/// <summary>What became of a driver, as a template with the clips "Come" and "Stay": it takes his place. He looks against its z.</summary>
static class LittleScene
{
    /// <summary>Seconds of "Come" that have gone by where he is to be in the picture at once.</summary>
    internal const float OnHisWay = 0.22f;

    /// <summary>Whence he falls as "Come" begins.</summary>
    internal static readonly Vector3 Above = new(-4, 6, 0);

    /// <param name="seconds">Of "Come" that have gone by.</param>
    internal static SceneObject Begin(SceneObject template, Vector3 ground, Quaternion turn, float seconds)
    {
        var scene = template.Clone();
        scene.Transform.Place(ground, turn);
        var clips = scene.Get<ClipPlayer>()!;
        clips.usesRealTime = true;   // the world may stand still meanwhile
        clips.Play("Come");
        clips["Come"]!.Time = seconds;
        clips.Queue("Stay");
        return scene;
    }
}
