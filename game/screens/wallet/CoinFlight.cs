using Tumble.Content;

namespace Hurtle.Screens;

/// <summary>
/// Lets coins fly from a key to the wallet. It lives on a canvas of its own that outlives the reload of "Main": the key is pressed on the
/// result page, and the coins arrive in the next menu's wallet. In real time.
/// </summary>
public sealed class CoinFlight : Component
{
    const float Seconds = 0.5f, Apart = 0.03f, Bow = 0.25f;

    static CoinFlight? instance;

    /// <summary>The coins that fly, used in turn.</summary>
    public List<Transform> coins = [];

    /// <summary>Where the coins go while no wallet is on the screen.</summary>
    public Transform usualGoal = null!;

    Vector3 start;
    float passed;

    public static void From(Transform key)
    {
        if (!Alive(instance))
            instance = Templates.Instantiate("ui/coin_flight")?.Get<CoinFlight>();
        instance?.Begin(key.Position);
    }

    protected override void OnCreated()
    {
        Object.Persist();
        Enabled = false;
    }

    void Begin(Vector3 from)
    {
        start = from;
        passed = 0;
        Enabled = true;
    }

    protected override void OnFrame()
    {
        passed += Clock.UnscaledDelta;
        var goal = (CoinGoal.Current?.Transform ?? usualGoal).Position;
        var bow = new Vector3(start.Y - goal.Y, goal.X - start.X, 0) * Bow;
        for (int i = 0; i < coins.Count; i++)
        {
            float part = (passed - i * Apart) / Seconds;
            bool isFlying = part is > 0 and < 1;
            if (coins[i].Object.ActiveSelf && !isFlying)
                CoinGoal.Current?.Receive();
            coins[i].Object.SetActive(isFlying);
            if (isFlying)
                coins[i].Position = Vector3.Lerp(start, goal, Ease.Smooth(0, 1, part)) + bow * MathF.Sin(part * MathF.PI);
        }
        if (passed > Seconds + coins.Count * Apart)
            Enabled = false;
    }
}
