using System.Numerics;
using Hurtle.Modes.OffRoad;
using Hurtle.Modes.Sideview;
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Bench;

/// <summary>A run begins in one level, and its hero stays in the picture.</summary>
sealed class RunWatch(Faults faults)
{
    /// <summary>Frames in a row without him that are too many.</summary>
    const int Patience = 2 * 60;

    /// <summary>Metres from which on the camera is neither on his helmet nor on his roof.</summary>
    const float OwnEyes = 3;

    bool wasOn;
    int unseen;

    public int Ended { get; private set; }

    public void Look()
    {
        bool isOn = GameManager.inGameplay;
        if (wasOn && !isOn)
            Ended++;
        if (isOn && !wasOn && NewCarCounterManager.IsInstanceExists && Find.All<StartingPlayerLocation>().Count != 1)
            faults.Add("A run begins in no level, or in several");
        wasOn = isOn;
        unseen = isOn && !GameRun.Now.IsDecided && !IsSeen ? unseen + 1 : 0;
        if (unseen == Patience)
            faults.Add($"Nobody sees the hero of level {LevelSelectController.CurrentLevelIndex + 1}");
    }

    /// <summary>He or who rides with him. With a sling one looks on at what was shot, while the next car is the one that is played.</summary>
    static bool IsSeen
    {
        get
        {
            if (Played.Current is not { } played || Camera.Shown is not { } camera || played is CarSlingshotController)
                return true;
            var view = camera.ViewIn((Canvas.Width + 2 * Canvas.Margin) / Canvas.Height).Matrix;
            var driver = played.Object.InChildren<DriversFace>()?.Chest?.Position ?? played.Position;   // a hit shows him, and hardly his vehicle
            return Vector3.Distance(camera.Transform.Position, driver) < OwnEyes || Shows(view, driver) || Shows(view, played.Position)
                || played.Head.OrNull() is { } head && Shows(view, head.Position) || played.FriendsHead.OrNull() is { } friend && Shows(view, friend.Position);
        }
    }

    static bool Shows(in Matrix4x4 view, Vector3 point)
    {
        var place = Vector4.Transform(new Vector4(point, 1), view);
        return place.W > 0 && MathF.Abs(place.X) < place.W && MathF.Abs(place.Y) < place.W;
    }
}
