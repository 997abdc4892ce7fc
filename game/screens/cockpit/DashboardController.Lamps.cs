namespace Hurtle.Screens;

/// <summary>Lamps that say nothing in particular, until the first hit says it all.</summary>
public sealed partial class DashboardController
{
    /// <summary>Physics steps between two looks at the lamps.</summary>
    const int Interval = 5;

    /// <summary>Steps of the warning pattern; its two lamps are on in the last two.</summary>
    const int Pattern = 10;

    /// <summary>Real seconds between two steps of the lamp test, round by round.</summary>
    static readonly float[] intervals = [0.66f, 0.25f, 0];

    /// <summary>What a hit switches on and off, and what flickers from then on.</summary>
    public List<SceneObject> whiteNoiseObjectsToEnable = [], whiteNoiseObjectsToDisable = [], whiteNoiseObjectsToAnim = [];

    /// <summary>
    /// Lamps: those that go on and off at random, that are tested one after another as the run starts, that warn, and that run in a row.
    /// </summary>
    public List<SceneObject> lights0 = [], lights1 = [], lights2 = [], lights3 = [];

    public DashboardBrokenGlass? brokenGlass;
    public DashboardHangingOrnament[] dashboardHangingOrnaments = [];

    bool enableWhiteNoise, whiteNoisePhase0;
    int noiseSkipFrame, lights2index, lights3index;

    protected override void OnStep()
    {
        if (--noiseSkipFrame > 0)
            return;
        noiseSkipFrame = Interval;
        if (enableWhiteNoise)
            Flicker();
        else
        {
            if (Vehicle is { afterFirstHit: true })
                Crash();
            Blink();
        }
        CountWay();
    }

    void Flicker()
    {
        whiteNoiseObjectsToAnim.SetActive(whiteNoisePhase0);
        whiteNoisePhase0 = !whiteNoisePhase0;
        lights2index = lights2index == 0 ? 1 : 0;
        for (int i = 0; i < Math.Min(2, lights2.Count); i++)
            lights2[i].SetActive(i == lights2index);
    }

    void Crash()
    {
        enableWhiteNoise = true;
        whiteNoiseObjectsToEnable.SetActive(true);
        whiteNoiseObjectsToDisable.SetActive(false);
        if (lights2.Count > 0)
            lights2[^1].SetActive(true);
        brokenGlass.OrNull()?.Show();
        foreach (var ornament in dashboardHangingOrnaments)
            ornament.OrNull()?.EnableCrash();
    }

    void Blink()
    {
        lights3index = lights3index + 1 < lights3.Count ? lights3index + 1 : 0;
        for (int i = 0; i < lights3.Count; i++)
            lights3[i].SetActive(i == lights3index);
        if (lights0.Count > 0 && Dice.Pick(lights0) is var lamp)
            lamp.SetActive(!lamp.ActiveSelf);
        lights2index = (lights2index + 1) % Pattern;
        for (int i = 0; i < Math.Min(2, lights2.Count); i++)
            lights2[i].SetActive(lights2index == Pattern - 2 + i);
    }

    IEnumerator TestLamps()
    {
        for (int round = 0; ; round = (round + 1) % intervals.Length)
        {
            yield return Pause(intervals[round]);
            for (int step = 0; step < 2 * lights1.Count; step++)
            {
                if (!GameManager.inGameplay || enableWhiteNoise)
                    yield break;
                lights1[step % lights1.Count].SetActive(step < lights1.Count);
                yield return Pause(intervals[round]);
            }
        }
    }

    static object? Pause(float seconds) => seconds > 0 ? Wait.RealSeconds(seconds) : null;
}
