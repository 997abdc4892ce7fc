using System.Numerics;
using Hurtle.Cameras;
using Hurtle.Modes.Sideview;

namespace Hurtle.Bench;

/// <summary>He is further from the eye than any level wants, or outside the picture of his own win or result.</summary>
sealed class LostHero : IGlitchWatch
{
    /// <summary>Metres from the eye: launches are seen from the furthest.</summary>
    const float Furthest = 60;

    /// <summary>Real seconds for which he may be.</summary>
    const double Patience = 1;

    double seenAt;
    bool isTold;

    public void Look(in Sight? sight, GlitchList found)
    {
        string? fault = sight is not { } now ? null
            : now.Distance > Furthest ? $"he is {now.Distance:0} m away"
            : (GameRun.Now.IsOver || GameManager.win) && !now.Shows(now.Hero) ? "he is outside the picture" : null;
        if (fault is null)
            (seenAt, isTold) = (Clock.RealTime, false);
        else if (!isTold && Clock.RealTime - seenAt > Patience)
        {
            isTold = !IsInScene(sight!.Value);
            if (isTold)
                found.Add(seenAt, fault, found.Where);
            else
                seenAt = Clock.RealTime;
        }
    }

    /// <summary>Somebody stands in his place, or one sees his vehicle win without him, or what he has wrecked far away.</summary>
    static bool IsInScene(Sight sight) =>
        CameraMove2D.Instance is { state: CameraMove2D.State.cameraCloseUp } ||
        CameraMove.Instance is { Moment: MouthCut or WinCut } && Played.Current?.Body is { } vehicle && sight.Shows(vehicle.Transform.Position)
        || HeroSeen.Heads.Exists(head => head.IsOn && sight.Shows(head.Bounds.Centre) && Vector3.Distance(head.Bounds.Centre, sight.View.Eye) < Furthest);
}
