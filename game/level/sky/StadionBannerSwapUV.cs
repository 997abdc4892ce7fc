using Tumble.Drawing;

namespace Hurtle.Levels;

/// <summary>A banner whose picture slides from one part to another, and rests there before it goes on.</summary>
public sealed class StadionBannerSwapUV : Component
{
    public enum WrapMode { once = 0, loop = 1, pingpong = 2 }

    /// <summary>Where the picture begins, at both ends of the way.</summary>
    public Vector2 uv0, uv1;

    /// <summary>How often in a second the picture slides all its way.</summary>
    public float animSpeed = 4;

    /// <summary>Seconds of game time between two ways.</summary>
    public float pauseDuration;
    public WrapMode wrapMode;

    Material? myMat;
    float startPhaseTime, animCursor;
    bool updateAnim = true;

    protected override void OnFirstFrame()
    {
        myMat = Get<Renderer>()?.Material;
        startPhaseTime = Clock.Now;
    }

    protected override void OnFrame()
    {
        if (!updateAnim)
        {
            if (Clock.Now - startPhaseTime >= pauseDuration)
                GoOn();
            return;
        }
        animCursor += Clock.Delta * animSpeed;
        float part = Math.Clamp(animCursor, 0, 1);
        if (myMat is not null)
            myMat.offset = Vector2.Lerp(uv0, uv1, part);
        if (animCursor == part)
            return;
        animCursor = part;
        GoOn();
    }

    void GoOn()
    {
        startPhaseTime = Clock.Now;
        updateAnim = !updateAnim;
        if (!updateAnim)
            return;
        if (wrapMode == WrapMode.pingpong)
            animSpeed = -animSpeed;
        else if (wrapMode == WrapMode.loop)
            animCursor = 0;
        else
            Enabled = false;
    }
}
