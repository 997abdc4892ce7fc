using Hurtle.Audio;
using Hurtle.Cameras;
using Hurtle.Vehicles;
using Tumble.Drawing;

namespace Hurtle.Modes.Numbers;

/// <summary>
/// Number walls across the road: rows of two, and the player steers through one of each. Its sign changes the run's sum. The rows are its
/// children. A level that has one lets the player's drags move his vehicle aside.
/// </summary>
public sealed class MathMultiplierController : SceneSingleton<MathMultiplierController>
{
    /// <summary>km/h and the like begin with what a car has by itself.</summary>
    const int StartSpeed = 20;

    /// <summary>The panes of walls that add or multiply, and of those that take away.</summary>
    public Material matPositive = new(), matNegative = new();

    /// <summary>Metres from the middle of the road to where the vehicle may go on either side.</summary>
    public float minMaxPosDiffX = 2.5f;

    /// <summary>Degrees that the camera sees between the walls: fewer than on an empty road, so that one can read the next row.</summary>
    public float fieldOfView = 60;

    /// <summary>What a wall leaves when one drives through it; and what is heard.</summary>
    public ParticleSystem? burst;
    public AudioClipPlayer? upAudio, downAudio;

    List<MathWallRow> wallRows = [];
    readonly List<MathActionParams> taken = [];

    /// <summary>The sum before and after. At the start of a level both are the same.</summary>
    public static event Action<int, int>? MultiplierValueChangedEvent;

    public int multiplierValue { get; private set; }
    public IReadOnlyList<MathWallRow> WallRows => wallRows;

    /// <summary>What the walls did through which he drove, in their order.</summary>
    public IReadOnlyList<MathActionParams> Taken => taken;

    /// <summary>The sum so far; 0 in a level without number walls.</summary>
    public static int MultiplierValue => IsInstanceNotNull ? Instance!.multiplierValue : 0;
    public static float MinMaxPosDiffX => IsInstanceNotNull ? Instance!.minMaxPosDiffX : 0;

    protected override void OnCreated()
    {
        base.OnCreated();
        multiplierValue = 0;
        wallRows = Object.AllInChildren<MathWallRow>();
        for (int i = 0; i < wallRows.Count; i++)
        {
            wallRows[i].Init(DoMath);
            foreach (var wall in wallRows[i].walls)
            {
                var action = new MathActionParams(isFirstRow: i == 0);
                wall.SetWall(action, MathMaterial(action));
            }
        }
        RearWheelDrive.AdditionalEvents.OnStartGameEvent += LetSteer;
        RearWheelDrive.AdditionalEvents.OnParametersSetEvent += ShowRows;
    }

    protected override void OnFirstFrame()
    {
        if (MathMultiplierIndicator.UsingMph)
            AddCustomValue(StartSpeed);
        Tell(multiplierValue);
    }

    protected override void OnDestroyed()
    {
        RearWheelDrive.AdditionalEvents.OnStartGameEvent -= LetSteer;
        RearWheelDrive.AdditionalEvents.OnParametersSetEvent -= ShowRows;
    }

    void ShowRows()
    {
        if (CameraMove.Instance is not { } rig)
            return;
        rig.ForceCameraFOV(fieldOfView, immediately: false, blackScreenTime: 0);
        rig.staysUpright = true;
    }

    static void LetSteer()
    {
        if (Played.Current is RearWheelDrive car && car.Get<LaneSteering>() is null)
            car.Object.Add<LaneSteering>();
    }

    public Material MathMaterial(MathActionParams action) => action.IsPositive ? matPositive : matNegative;

    /// <summary>The vehicle is through a wall.</summary>
    public void DoMath(MathActionParams action, MathWall? wall)
    {
        taken.Add(action);
        Change(action.After(multiplierValue));
        Report.Write("NumberWall", ("sign", $"{action}"), ("sum", multiplierValue));
        (action.IsPositive ? upAudio : downAudio).OrNull()?.PlayRandom();
        if (Alive(wall) && Alive(burst))
        {
            burst.StartColour = MathMaterial(action).colour;
            burst.Transform.Position = wall.Middle;
            burst.Play();
        }
    }

    public void AddCustomValue(int value) => Change(new MathActionParams(MathActionEnum.add, value).After(multiplierValue));

    void Change(int value)
    {
        int before = multiplierValue;
        multiplierValue = value;
        Tell(before);
    }

    void Tell(int before) => Events.Each(MultiplierValueChangedEvent, h => h(before, multiplierValue));

    internal static void Reset() => MultiplierValueChangedEvent = null;
}
