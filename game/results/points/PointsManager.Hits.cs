using System.Globalization;

namespace Hurtle;

/// <summary>Whatever is hit pays at once, in a text that floats up where it happened.</summary>
public sealed partial class PointsManager
{
    /// <summary>Used in turn, all but the first.</summary>
    public HitPointAnim[] hitNotificationAnimBuffer = [];

    int hitNotificationAnimBufferIndex;

    /// <param name="points">0 or less: an amount at random, about as much as a usual hit gives.</param>
    public void ShowHitNotification(Vector3 position, int points)
    {
        if (FinishTarget.IsDone || !CanPayHits)
            return;
        if (points <= 0)
            points = Rounding.ToInt(FactorOf(PointsType.hit) * Dice.Real(0.5f, 1.5f));
        PayHit(position, points);
        if (!BuildRules.HitsPayInSilence.HasThis)
            SfxManager.Instance?.PlaySound(SfxManager.ClipType.crashCoins, 0.4f);
    }

    /// <summary>The vehicle or the driver touched something that nobody put a price on.</summary>
    public void ShowHitNotification(Vector3 position)
    {
        if (!CanPayHits)
            return;
        PayHit(position, Rounding.ToInt(FactorOf(PointsType.hit)) + 5 * Dice.Whole(0, 2));
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.crashCoins);
    }

    bool CanPayHits => GameManager.inGameplay && IsEnabled(PointsType.hit);

    void PayHit(Vector3 position, int points)
    {
        currentPoints[(int)PointsType.hit] += points;
        AddToReward(points);
        if (NextHitText() is not { } text || GameManager.Instance is not { } game)
            return;
        var place = game.GetWorldToCanvasPosition(position);
        text.Show(new Vector2(place.X, place.Y), points.ToString(stringForamt, CultureInfo.InvariantCulture), useTransformPosition: false, forceLocalPosZToMinusOne: false);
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
