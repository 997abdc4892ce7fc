using Hurtle.Audio;
using Hurtle.Levels;
using Tumble.Audio;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Results;

/// <summary>Whatever is hit pays at once, in a text that floats up where it happened.</summary>
public sealed partial class PointsManager
{
    /// <summary>Notes that are used in turn, all but the first.</summary>
    public HitPointAnim[] hitNotificationAnimBuffer = [];

    /// <summary>Notes stay within so many units of the canvas's middle: from its lower left to its upper right corner.</summary>
    public Vector2 hitTextsFrom = new(-540, -960), hitTextsTo = new(540, 960);

    /// <summary>The room that a text needs, in units of the canvas.</summary>
    static readonly Vector2 HitTextSize = new(180, 72);

    /// <summary>Units from the canvas's middle beyond which a hit is out of the picture for good.</summary>
    static readonly Vector2 OffScreen = new(620, 1150);

    int hitNotificationAnimBufferIndex;

    /// <param name="points">0 or less: an amount at random, about as much as a usual hit gives.</param>
    public void ShowHitNotification(Vector3 position, int points)
    {
        if (FinishTarget.IsDone || !CanPayHits)
            return;
        if (points <= 0)
            points = Rounding.ToInt(FactorOf(PointsType.hit) * Dice.Real(0.5f, 1.5f));
        PayHit(position, points);
        if (!GameRules.Now.HitsPayInSilence)
            SfxManager.Instance?.PlaySound(SfxManager.ClipType.crashCoins, 0.4f);
    }

    /// <summary>Pays for a hit by the vehicle or the driver on something that nobody put a price on.</summary>
    public void ShowHitNotification(Vector3 position)
    {
        if (!CanPayHits)
            return;
        int points = Rounding.ToInt(FactorOf(PointsType.hit)) + 5 * Dice.Whole(0, 2);
        PayHit(position, points);
        TellLiveOps(points);
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.crashCoins);
    }

    bool CanPayHits => GameManager.inGameplay && IsEnabled(PointsType.hit);

    void PayHit(Vector3 position, int points)
    {
        currentPoints[(int)PointsType.hit] += points;
        GameRun.Now.Earn(points);
        if (NextHitText() is not { } text || GameManager.Instance is not { } game)
            return;
        var seen = game.GetWorldToCanvasPosition(position);
        if (FreePlace(new Vector2(seen.X, seen.Y), text) is { } place)
            text.Show(place, Digits.Grouped(points), useTransformPosition: false, forceLocalPosZToMinusOne: false);
    }

    /// <summary>Where it happened; if others are on show there, in the next column, and then below them, as all rise. Null: nobody sees it, or there is no room left.</summary>
    Vector2? FreePlace(Vector2 wanted, HitPointAnim text)
    {
        var beside = new Vector2(Canvas.Margin, 0);   // a wide window shows more
        var (from, to) = (hitTextsFrom - beside, hitTextsTo + beside);
        if (MathF.Abs(wanted.X) > OffScreen.X + beside.X || MathF.Abs(wanted.Y) > OffScreen.Y)
            return null;
        wanted = Vector2.Clamp(BesidePlayer(wanted, text), from, to);
        wanted.X = MathF.Round(wanted.X / HitTextSize.X) * HitTextSize.X;
        for (int row = 0; row < 2; row++)
            for (int column = 0; column < 5; column++)
            {
                int side = (column + 1) / 2 * (column % 2 == 0 ? -1 : 1);
                var place = wanted + HitTextSize * new Vector2(side, -row);
                if (place.X >= from.X && place.X <= to.X && IsFree(place, text))
                    return place;
            }
        return null;
    }

    /// <summary>From where it rises beside him, not over him.</summary>
    static Vector2 BesidePlayer(Vector2 place, HitPointAnim text)
    {
        if (text.besidePlayer == default || ShownSpot.Player is not { } player)
            return place;
        var rise = new Vector2(0, HitTextSize.Y);
        var clear = player.Beside(place + rise, text.besidePlayer + rise) - rise;
        return Vector2.Distance(clear, place) < 1 ? place : clear;
    }

    bool IsFree(Vector2 place, HitPointAnim text)
    {
        if (BesidePlayer(place, text) != place)
            return false;
        foreach (var other in hitNotificationAnimBuffer)
        {
            if (!Alive(other) || ReferenceEquals(other, text) || !other.Object.ActiveSelf)
                continue;
            var apart = place - other.Origin;
            if (MathF.Abs(apart.X) < HitTextSize.X && apart.Y > -HitTextSize.Y && apart.Y < 3 * HitTextSize.Y)
                return false;
        }
        return true;
    }

    HitPointAnim? NextHitText()
    {
        if (hitNotificationAnimBuffer.Length < 2)
            return null;
        if (hitNotificationAnimBufferIndex >= hitNotificationAnimBuffer.Length - 1)
            hitNotificationAnimBufferIndex = 0;
        return hitNotificationAnimBuffer[++hitNotificationAnimBufferIndex].OrNull();
    }
}
