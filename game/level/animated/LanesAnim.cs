/*
 * Keeps a wave of lanes going: each lane below this object rests, plays its clip once and raises
 * its end event, whose handler here starts its next rest.
 */
namespace Hurtle.Levels;

/// <summary>Lets the lanes below it rise and fall from the start of the run on, one after the other, with rests between.</summary>
public sealed class LanesAnim : Component
{
    readonly List<LaneAnim> lanes = [];

    protected override void OnFirstFrame()
    {
        GameManager.Instance?.OnGameplayStart.Add(Begin);
        foreach (var child in Object.Children)
            if (child.Get<LaneAnim>() is { } lane)
            {
                lanes.Add(lane);
                lane.OnAnimEnd += HandleLaneAnimEnd;
            }
    }

    protected override void OnDestroyed()
    {
        GameManager.Instance?.OnGameplayStart.Remove(Begin);
        foreach (var lane in lanes)
            lane.OnAnimEnd -= HandleLaneAnimEnd;
    }

    void Begin()
    {
        if (!Object.ActiveInTree)
            return;
        // The factor is drawn anew for each lane: waveID 4 adds 2 to 8 seconds to the rest of 1 to
        // 3, waveID 0 adds none.
        foreach (var lane in lanes)
            Run(PlayAfter(lane, Dice.Looks.Real(0.5f, 2) * lane.waveID));
    }

    public void HandleLaneAnimEnd(LaneAnim lane) => Run(PlayAfter(lane, 0));

    static IEnumerator PlayAfter(LaneAnim lane, float delay)
    {
        yield return Wait.Seconds(Dice.Looks.Real(1, 3) + delay);
        // The lane may have been destroyed during the wait.
        if (Alive(lane))
            lane.PlayAnim();
    }
}
