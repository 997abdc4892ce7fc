/*
 * Changes the form of either side. Both paths look up the new form, let HandOver move the running
 * state across, and only then make it the current one, ask the track whether the switch was
 * perfect, and tell the listeners. The count of perfect switches is kept for each side apart.
 */
namespace Hurtle.Modes.MatchRace;

/// <summary>Switching: the old form hands its place, tilt and speed on to the new one.</summary>
public sealed partial class CarTypeController
{
    public CarTypeEnum CurrentCarType { get; private set; } = CarTypeEnum.None;
    public CarTypeEnum OpponentCurrentCarType { get; private set; } = CarTypeEnum.None;
    public CarType? CurrentCar { get; private set; }
    public CarType? OpponentCurrentCar { get; private set; }

    /// <summary>Perfect switches in a row, counted from 1.</summary>
    public int CurrentPerfects { get; private set; } = StartPerfectsCount;
    public int OpponentCurrentPerfects { get; private set; } = StartPerfectsCount;

    /// <param name="force">Also before the race, and to the form that he has.</param>
    public bool ChangeCar(CarTypeEnum form, bool force)
    {
        // Force skips the checks of race and form, but not the lookup: without such a form nothing
        // changes and the answer is false.
        if (!force && (!IsGame || form == CurrentCarType) || GetCar(form, forOpponent: false) is not { } next)
            return false;
        HandOver(CurrentCar, next, Vector3.Zero);
        (CurrentCarType, CurrentCar) = (form, next);
        bool isPerfect = Track.CheckPerfectSwitch(next, forOpponent: false);
        // The first perfect switch makes it 2, the next 3, and one that isn't perfect puts it back
        // to 1.
        CurrentPerfects = isPerfect ? CurrentPerfects + 1 : StartPerfectsCount;
        Report.Write("Switch", ("form", form), ("perfect", isPerfect), ("inARow", CurrentPerfects));
        Events.Each(CarTypeChangedEvent, h => h(next, isPerfect, CurrentPerfects));
        return true;
    }

    public void ChangeOpponentCar(CarTypeEnum form, bool force)
    {
        if (!force && (!IsGame || form == OpponentCurrentCarType) || GetCar(form, forOpponent: true) is not { } next)
            return;
        HandOver(OpponentCurrentCar, next, opponentStart);
        (OpponentCurrentCarType, OpponentCurrentCar) = (form, next);
        bool isPerfect = Track.CheckPerfectSwitch(next, forOpponent: true);
        OpponentCurrentPerfects = isPerfect ? OpponentCurrentPerfects + 1 : StartPerfectsCount;
        Events.Each(OpponentCarTypeChangedEvent, h => h(next, isPerfect, OpponentCurrentPerfects));
    }

    void HandOver(CarType? old, CarType next, Vector3 start)
    {
        // Read before the old form is disabled. Only a side without a form begins at the given
        // start, level and at speed 0.
        var (place, tilt, speed) = old is null ? (start, Quaternion.Identity, 0) : (old.LocalPosition, old.Rotation, old.Velocity);
        if (resetHeightAfterChange)
            place.Y = 0;
        // Old before new: a forced switch may name the same form, which would otherwise end up
        // disabled.
        old?.Disable(withObject: true);
        next.Enable(place, tilt, speed);
    }

    void TakeTerrain(ChunkType? chunk, ChunkType? previous, ChunkType? next) => CurrentCar?.RefreshChunkParameters(chunk, previous, next);
}
