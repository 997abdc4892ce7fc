namespace Hurtle.Modes.LiveOps;

/// <summary>What a coin does that was touched: it flies to who touched it.</summary>
static class FlyingCoin
{
    /// <summary>Seconds of game time.</summary>
    const float Seconds = 0.25f;

    public static IEnumerator Collect(Component coin, Transform by)
    {
        var start = coin.Transform.Position;
        for (float t = 0; t <= 1; t += Clock.Delta / Seconds)
        {
            yield return Wait.EndOfFrame;
            if (EngineObject.Alive(by))
                coin.Transform.Position = Vector3.Lerp(start, by.Position, t);
        }
        Core.Audio?.Play("Coin");
        coin.Get<AnimatedObject>()?.Enable();
    }
}
