using Hurtle.Cameras;
using static Hurtle.Cameras.CameraFraming.Case;
using static Hurtle.Cameras.CameraMove;
using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>The main camera.</summary>
public static partial class BuildRules
{
    /// <summary>The camera keeps to what the start and the downhill set, also in the air.</summary>
    public static BuildSet KeepsFramingInFlight => Ragdoll;

    /// <summary>The camera eases to its distance; in all other builds each state moves it by itself.</summary>
    public static readonly BuildSet EasesCameraOffset =
        new(Alvenor, Brasmoor, Dunmarra, Fenlow, Ilvanne, Lunavar, Rosmarel, Ulmbrae, Wyndrel, Yarrowin, Lindqvor);

    /// <summary>It changes its distance very slowly in the air.</summary>
    public static readonly BuildSet MovesCameraSlowly =
        new BuildSet(Quenvar, Sablenor, Trevask, Corvanth, Glenvore) | Bikes | OffRoad;

    /// <summary>The same at the finish.</summary>
    public static readonly BuildSet MovesCameraSlowlyAtFinish = MovesCameraSlowly | new BuildSet(Wyndrel);

    /// <summary>The view narrows as the goal comes nearer.</summary>
    public static readonly BuildSet ZoomsTowardsGoal = Person | new BuildSet(Zephrane);

    /// <summary>The flying state has a framing of its own; elsewhere the jump's goes on.</summary>
    public static readonly BuildSet FramesFlight = new BuildSet(Alvenor) | Person | Heavy | OffRoad;

    /// <summary>At the finish the camera stays with the player; elsewhere it shows the place where he came to rest.</summary>
    public static readonly BuildSet FollowsAtFinish = Person | Planes | new BuildSet(Ulmbrae) | Ragdoll;

    /// <summary>What is tall is shown from higher up at the finish.</summary>
    public static readonly BuildSet RaisesFinishPoint = TwoWheeler | Heavy | OffRoad;

    /// <summary>The camera rises over the plane as long as it flies.</summary>
    public static readonly BuildSet RisesWithPlane = new(Rosmarel);

    /// <summary>At the finish the camera looks at the player from right above, from further away if he has lost.</summary>
    public static readonly BuildSet LooksDownAtFinish = new(Elmquay);

    /// <summary>The flight's swing round the player doesn't wear off.</summary>
    public static readonly BuildSet KeepsOrbit = new(Wyndrel);

    /// <summary>Degrees a second at which the camera can circle the finish.</summary>
    public static readonly ByBuild<float?> FinishOrbitSpeed = new(null) { { Ulmbrae, 4f } };

    /// <summary>The rig's turns that a build has in place of the scene's: at rest, at full speed, in flight, at the finish.</summary>
    public static readonly ByBuild<CameraAngles?> CameraTurns = new(null)
    {
        { new BuildSet(Eskavel, Galdrith, Ombrisk), new(new(-5, 0, 0), new(-10, 0, 0), Finish: new(-2, 75, 0)) },
        { new BuildSet(Quenvar, Sablenor, Glenvore, Corvanth), new(new(-62.5f, 0, 0), new(-55, 0, 0), Flight: new(-50, 75, 0)) },
        { new BuildSet(Trevask) | OffRoad, new(new(-55, 0, 0), new(-66, 0, 0)) },
        { new BuildSet(Alvenor, Vardelle), new(new(-45, 0, 0), new(-66, 0, 0)) },
        { Wyndrel, new(new(-70, 0, 0), new(-60, 0, 0)) },
    };

    static readonly CameraFraming[] StartAndFinish =
    [
        new() { Turn = 4, Zoom = 1, Shift = 1 },
        new() { For = WideOrLiveOps, Turn = 16, Zoom = 4, Shift = 4 },
        new(Ulmbrae) { Turn = 16, Zoom = 4, Shift = 4 },
        new(Ulmbrae) { For = Narrow, View = 55 },
        new(Person | Planes) { View = 110 },
        new(Zephrane, Bellomir, DELVOR, Elmquay, Ivorelle, Kelvarn) { View = 80 },
        new(Astrivel, Hollendra, Marrowby) { View = 15, Zoom = 0.5f },
    ];

    /// <summary>What each state of the camera sets.</summary>
    public static readonly Dictionary<State, CameraFraming[]> CameraFramings = new()
    {
        [State.start] = [.. StartAndFinish, new(Alvenor) { View = 90, Turn = 16, Zoom = 2, Shift = 6 }],
        [State.finish] = [.. StartAndFinish, new(Alvenor) { View = 70, Turn = 2, Zoom = 0.5f, Shift = 4 }],
        [State.downhill] =
        [
            new() { View = 120, Turn = 4, Zoom = 0.75f, Shift = 1 },
            new() { For = WideOrLiveOps, Turn = 8, Zoom = 2 },
            new(Ulmbrae) { Turn = 2, Zoom = 2 },
            new(Ulmbrae) { For = Narrow, View = 60 },
            new(Alvenor) { Turn = 8, Zoom = 2 },
        ],
        [State.beforeJump] = [new() { View = 90, Turn = 2, Zoom = 1, Shift = 1 }],
        [State.jump] =
        [
            new() { View = 100, Shift = 1 },
            new(Ulmbrae) { For = Narrow, View = 50 },
            new() { For = LiveOps, View = 140 },
            new(Gliding) { View = 120 },
            new(Lindqvor) { View = 120, Shift = 2 },
        ],
        [State.flying] =
        [
            new() { View = 140, Zoom = 0.5f },
            new(Ombrisk, Vardelle) { View = 90 },
            new(new BuildSet(Alvenor) | Heavy | OffRoad) { View = 100 },
            new(Ulmbrae) { For = Narrow, View = 70 },
        ],
        [State.landing] =
        [
            new() { View = 60, Turn = 8, Zoom = 1, Shift = 1 },
            new(PersonAndRagdoll) { View = 95 },
        ],
        [State.startLiveOps] = [new() { View = 90, Turn = 16, Zoom = 2, Shift = 6 }],
        [State.closeToTarget] = [new() { View = 60, Turn = 4, Zoom = 1, Shift = 1 }],
        [State.afterClick] = [new(Alvenor) { Turn = 16, Zoom = 4, Shift = 4 }],
    };
}
