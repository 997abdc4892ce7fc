/*
 * Plays the keys for a simulated player. Each frame Leads notes when the terrain changed, lifts a
 * finger whose time is up or asks Wanted for a form, and Tap then puts the finger on that form's
 * key. Outside a race it returns false and gives no point.
 */
using Tumble.UI;

namespace Hurtle.Modes.MatchRace;

/// <summary>Leads a simulated player's finger to the form that the terrain wants, as soon or late as his style says.</summary>
public sealed class RaceFinger : Component, IFinger
{
    /// <summary>Seconds that a tap lasts, and before he sees that it was the wrong key.</summary>
    const float Touch = 0.05f, SecondLook = 0.5f;

    static readonly SwitchStyle usual = new();

    public CarTypeButtonController keys = null!;

    ChunkType? terrain;
    Vector2? touched;
    float cameAt, letGoAt, nextTap;
    int taps;

    public bool Leads(PlayStyle style, out Vector2? point)
    {
        point = null;
        if (CarTypeController.Instance is not { IsGame: true } race || ChunkTypeController.Instance is not { } track)
            return false;
        var hand = style as SwitchStyle ?? usual;
        if (track.CurrentChunk != terrain)
            (terrain, cameAt) = (track.CurrentChunk, Clock.Now);
        // Lifting takes a frame of its own, so two taps never run into one.
        if (touched is not null && Clock.Now >= letGoAt)
            touched = null;
        else if (touched is null && hand.Switches && Clock.Now >= nextTap && Wanted(race, track, hand) is { } form && form != race.CurrentCarType)
            Tap(race, form, hand);
        point = touched;
        return true;
    }

    CarTypeEnum? Wanted(CarTypeController race, ChunkTypeController track, SwitchStyle hand)
    {
        var car = race.CurrentCar!;
        // With a Delay of -0.2 at 10 m/s he taps once the next terrain is 2 m away or nearer.
        if (hand.Delay < 0 && track.NextChunk is { } next && next.StartPosition.X - car.WorldPosition.X <= -hand.Delay * car.Velocity)
            return next.BestCarType;
        // The touch is taken off the wait: with 0.35 he taps after 0.3 s and lets go at 0.35.
        return Clock.Now - cameAt >= hand.Delay - Touch ? terrain?.BestCarType : null;
    }

    void Tap(CarTypeController race, CarTypeEnum form, SwitchStyle hand)
    {
        // With 3, taps 3, 6 and 9 go to the first other form in the track's order.
        if (hand.WrongEvery > 0 && ++taps % hand.WrongEvery == 0)
            form = race.AvailableCarTypes.Find(f => f != form);
        foreach (var key in keys.Buttons)
            if (key.carTypeEnum == form && key.Transform is RectTransform rect)
            {
                var middle = rect.ToWorld(new Vector3(rect.Rect.Centre, 0));
                touched = new Vector2(middle.X, middle.Y);
            }
        letGoAt = Clock.Now + Touch;
        // After a wrong key the wanted form still differs from the current one, so he tries again
        // once this time is over.
        nextTap = letGoAt + SecondLook;
    }
}
