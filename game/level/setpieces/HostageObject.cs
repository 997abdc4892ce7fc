using Tumble.Animation;

namespace Hurtle.Levels;

/// <summary>Somebody who is let go as the run starts: leaves what holds him, and goes and turns to his own place.</summary>
public sealed class HostageObject : Component
{
    public bool unparent = true, stopAnimation = true;

    /// <summary>Turns to these degrees in the world, and goes so many metres.</summary>
    public bool rotate = true, translate = true;
    public Vector3 targetRotation, targetDeltaPosition;

    /// <summary>1 over the seconds that it takes.</summary>
    public float lerpSpeed = 1;

    protected override void OnFrame()
    {
        if (!GameManager.inGameplay)
            return;
        Enabled = false;
        if (unparent)
            Object.SetParent(null);
        if (rotate || translate)
            Run(Release());
        if (stopAnimation)
            Get<ClipPlayer>()?.Stop();
    }

    IEnumerator Release()
    {
        var (turn, place) = (Transform.Rotation, Transform.Position);
        var goal = Angles.ToTurn(targetRotation);
        for (float part = 0; part < 1;)
        {
            part += Clock.Delta * lerpSpeed;
            if (rotate)
                Transform.Rotation = Ease.Mix(turn, goal, part);
            if (translate)
                Transform.Position = place + targetDeltaPosition * Math.Clamp(part, 0, 1);
            yield return null;
        }
    }
}
