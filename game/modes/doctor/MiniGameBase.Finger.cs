using Tumble.UI;

namespace Hurtle.Modes.Doctor;

/// <summary>How a simulated player treats him: gives him the first treat, and goes from spot to spot.</summary>
public abstract partial class MiniGameBase : IFinger
{
    /// <summary>Seconds of looking, and of a press; and units a second at which the finger goes.</summary>
    const float Look = 1.2f, Press = 0.1f, FingerSpeed = 1400;

    float fingerTime;
    Vector2 finger = AutoPlayer.Thumb;

    /// <summary>Where the tool is wanted next.</summary>
    Vector3? Wanted => allMiniGameTargets.Find(static t => !t.done)?.Spot;

    public bool Leads(PlayStyle style, out Vector2? point)
    {
        point = null;
        if (isEndGame)
            return false;
        if (!miniGameStarded)
        {
            fingerTime += Clock.Delta;
            if (fingerTime > Look && Find.First<PreGameplayBoard>()?.preGameplayButtonsSceneObjects is [var treat, ..] && treat.Get<Button>() is { } key)
            {
                point = KeyPlace.Of(key);
                fingerTime = fingerTime > Look + Press ? 0 : fingerTime;
                if (fingerTime == 0)
                    point = null;
            }
            return true;
        }
        if (style.Holds() && Wanted is { } place)
        {
            place = place with { X = place.X / SideReach } - fingerOffset;
            // on the plane of the tool, whatever depth the spot has
            var plane = (cursorDepth ?? tool.Transform).Position.Z;
            var seen = camera.ToViewport(place with { Z = plane });
            var goal = new Vector2(seen.X * Tumble.Input.Controls.CanvasWidth, seen.Y * Tumble.Input.Controls.CanvasHeight);
            var way = goal - finger;
            finger += way * MathF.Min(1, FingerSpeed * Clock.Delta / MathF.Max(way.Length(), 0.01f));
            point = finger;
        }
        return true;
    }
}
