namespace Hurtle.Modes.LiveOps;

/// <summary>What a coin does that was touched: it flies to who touched it.</summary>
static class FlyingCoin
{
    /// <summary>Seconds of game time.</summary>
    const float Seconds = 0.25f;

    /// <param name="shrinks">It is as large as who touched it, and would hide him.</param>
    public static IEnumerator Collect(Component coin, Transform by, bool shrinks = false)
    {
        const float shrunk = 0.6f;
        var size = coin.Transform.LocalScale;
        var way = coin.Transform.Position - by.Position;   // it flies along with him: left behind, it would come between him and the camera
        for (float t = 0; t <= 1; t += Clock.Delta / Seconds)
        {
            yield return Wait.EndOfFrame;
            if (EngineObject.Alive(by))
                coin.Transform.Position = by.Position + (1 - t) * way;
            if (shrinks)
                coin.Transform.LocalScale = shrunk * (1 - t) * size;
        }
        Core.Audio?.Play("Coin");
        coin.Get<AnimatedObject>()?.Enable();
    }
}
