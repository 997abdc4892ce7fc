using Tumble.Animation;

namespace Hurtle.Ragdolls;

/// <summary>How fast a body's clips run. One that it doesn't have is passed over.</summary>
static class ClipSpeed
{
    public static void SetSpeed(this ClipPlayer? player, string clip, float speed)
    {
        if (player?[clip] is { } state)
            state.Speed = speed;
    }

    /// <summary>Lets a clip run at that speed whatever slow motion does.</summary>
    public static void SetRealSpeed(this ClipPlayer? player, string clip, float speed) =>
        player.SetSpeed(clip, speed / MathF.Max(Clock.Scale, 0.01f));
}
