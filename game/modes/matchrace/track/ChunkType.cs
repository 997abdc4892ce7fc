using Hurtle.Audio;

namespace Hurtle.Modes.MatchRace;

/// <summary>
/// A terrain of the track: how fast and how high each form goes on it. The templates stand below the track, which clones them into a row.
/// </summary>
public sealed partial class ChunkType : Component
{
    /// <summary>What some forms make of the terrain.</summary>
    public sealed class VehicleChunkParams
    {
        public CarTypeEnum carType;

        /// <summary>Other forms that go as this one does. The second of them is the legendary one.</summary>
        public List<CarTypeEnum> alternativeCarTypes = [];

        /// <summary>The heights of the alternative forms; those without one go as high as the first form.</summary>
        public List<float> alternativeCarHeight = [];

        /// <summary>Share of the full speed, 0.01 to 1.</summary>
        public float speedMultiplier = 0.5f;

        /// <summary>Metres above the track, or below it.</summary>
        public float targetHeight;

        public bool HaveAlternativeHeight => alternativeCarHeight.Count > 0;

        public bool IsFor(CarTypeEnum form) => form == carType || alternativeCarTypes.Contains(form);

        public float TargetHeight(CarTypeEnum form) =>
            alternativeCarTypes.IndexOf(form) is >= 0 and var i && i < alternativeCarHeight.Count ? alternativeCarHeight[i] : targetHeight;
    }

    const float UnknownFormSpeed = 0.5f;

    /// <summary>The terrain never stands at the beginning of a track.</summary>
    public bool dontUseAsFirst;

    /// <summary>Things of which about one in three is there.</summary>
    public List<SceneObject> randomEnableObjects = [];

    /// <summary>How fast forms sink here.</summary>
    public float heightDownSpeedFactor = 1;

    public List<VehicleChunkParams> vehicleParams = [];

    /// <summary>The sound as the player comes in a form that has no business here.</summary>
    public SfxManager.ClipType? wrongFormClip;

    /// <summary>Where it begins, and where the next one does.</summary>
    public Transform startAnchor = null!, endAnchor = null!;

    /// <summary>The player comes, and leaves.</summary>
    public AuthoredEvent OnStartEvent = new(), OnStopEvent = new();

    List<ChunkParticles> chunkParticles = [];

    public bool DontUseAsFirst => dontUseAsFirst;
    public float GetHeightSpeedFactor => heightDownSpeedFactor;
    public Vector3 StartPosition => startAnchor.Position;
    public Vector3 EndPosition => endAnchor.Position;

    public bool ItsOn(Vector3 position) => position.X >= StartPosition.X;
    public bool ItsBehind(Vector3 position) => position.X >= EndPosition.X;

    protected override void OnCreated()
    {
        chunkParticles = Object.AllInChildren<ChunkParticles>();
        foreach (var o in randomEnableObjects)
            o.SetActive(Dice.Whole(0, 3) == 0);
    }

    public float GetSpeedMultiplier(CarTypeEnum form) => ParamsFor(form)?.speedMultiplier ?? UnknownFormSpeed;
    public float GetTargetHeight(CarTypeEnum form) => ParamsFor(form)?.TargetHeight(form) ?? 0;

    /// <summary>The form is as fast here as forms can be.</summary>
    public bool IsHomeOf(CarTypeEnum form) => GetSpeedMultiplier(form) >= CarType.AtHome;

    VehicleChunkParams? ParamsFor(CarTypeEnum form)
    {
        foreach (var entry in vehicleParams)
            if (entry.IsFor(form))
                return entry;
        return null;
    }

    public void StartChunk(CarType car)
    {
        foreach (var particles in chunkParticles)
        {
            particles.Enable(car, GetSpeedMultiplier(car.MyCarType), ignoreMove: false);
            if (!IsHomeOf(car.MyCarType))
                particles.Splash();
        }
        OnStartEvent.Invoke();
    }

    public void StopChunk()
    {
        foreach (var particles in chunkParticles)
            particles.Disable();
        OnStopEvent.Invoke();
    }

    /// <summary>The player has switched on it.</summary>
    public void SetParticles(CarType car, float speedMultiplier)
    {
        foreach (var particles in chunkParticles)
            particles.Enable(car, speedMultiplier, ignoreMove: true);
    }

    public void UpdateParticles(CarType car)
    {
        foreach (var particles in chunkParticles)
            particles.UpdateParticles(car);
    }
}
