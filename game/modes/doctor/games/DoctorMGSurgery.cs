/*
 * Works through the targets that aren't done, in list order and one at a time. Each frame Tick
 * picks and shows the next target, waits out the opening delay, or lets Work treat the current one
 * while the tool is in reach. A finished piece starts EndActionAnimation, which carries it to a
 * random place on the tray with the tool attached; blockUpdate halts Tick until that coroutine
 * ends.
 */
using Hurtle.Audio;

namespace Hurtle.Modes.Doctor;

/// <summary>Takes things out of him, one by one, and puts each on a tray.</summary>
public sealed class DoctorMGSurgery : MiniGameBase
{
    /// <summary>Metres from the spot at which the tool works.</summary>
    const float Reach = 2;

    /// <summary>Seconds: a thing is held, then carried, then lies on the tray before the tool comes back.</summary>
    const float Held = 0.2f, Carried = 0.35f, Laid = 0.4f, Slide = 2;

    public List<AnimatedObject> animatonsOnEndAction = [];
    public AudioClipPlayer? takeThingsAudio;

    /// <summary>Seconds of looking before the tool works.</summary>
    public float defDelay = 0.2f;

    /// <summary>Two corners of the tray.</summary>
    public Transform minPosStuff = null!, maxPosStuff = null!;

    /// <summary>What slides away after the last piece.</summary>
    public Transform? moveOnWinTran;
    public Vector3 moveOnWinOffset;

    DoctorMiniGameTarget? lastTarget;
    bool blockUpdate;

    protected override void OnStarted()
    {
        base.OnStarted();
        foreach (var thing in allMiniGameTargets)
            ShowSpot(thing, false);
    }

    static void ShowSpot(DoctorMiniGameTarget thing, bool state)
    {
        // A spot that is the thing's own transform is left alone, since hiding it would hide the
        // thing too.
        if (thing.target is { } spot && spot != thing.Transform)
            spot.Object.SetActive(state);
    }

    public override void MiniGameWin()
    {
        // Asked before the base call, so that a win already recorded starts no second slide.
        if (!isWin && Alive(moveOnWinTran))
            Run(MoveTo(moveOnWinTran, moveOnWinTran.Position + moveOnWinOffset, Slide));
        base.MiniGameWin();
    }

    protected override void Tick()
    {
        if (blockUpdate || isEndGame || !miniGameStarded)
            return;
        base.Tick();
        if (isEndGame)
            return;
        // The delay is spent once, not per piece: nothing here resets defDelay, so it stays below
        // zero afterwards.
        if (lastTarget is null)
        {
            lastTarget = allMiniGameTargets.Find(static t => !t.done);
            if (lastTarget is not null)
            {
                lastTarget.Object.SetActive(true);
                ShowSpot(lastTarget, true);
            }
        }
        else if ((defDelay -= Clock.Delta) > 0)
            return;
        else
            Work(lastTarget);
        Progress = lastTarget?.progress ?? 0;
        ShowRing(Progress);
    }

    void Work(DoctorMiniGameTarget thing)
    {
        bool isThere = Distance(thing.Spot, tool.Transform.Position) < Reach;
        toolProgressBar.OrNull()?.Object.SetActive(isThere);
        if (!isThere)
            return;
        allowTimeFlow = true;
        if (Alive(toolProgressBar))
            toolProgressBar.Transform.Position = thing.Spot with { Z = toolProgressBar.Transform.Position.Z };
        if (!thing.Treat(Clock.Delta / currActionTime))
            return;
        // Holds Tick for Held + Laid, 0.2 + 0.4 = 0.6 seconds, so no new target is picked while
        // the tool is away.
        blockUpdate = true;
        Finish(thing, thing.Spot);
        Run(EndActionAnimation(thing.movableElement ?? thing.Transform));
        ShowSpot(thing, false);
        lastTarget = null;
        takeThingsAudio.OrNull()?.PlayRandom();
        Vibration.PlayMediumVibe();
        foreach (var anim in animatonsOnEndAction)
            anim.Enable();
    }

    IEnumerator EndActionAnimation(Transform thing)
    {
        yield return Wait.Seconds(Held);
        tool.SetParent(thing.Object);
        Vector3 a = minPosStuff.Position, b = maxPosStuff.Position;
        // The corners may be given in either order: X of 3 and -1 gives a place from -1 to 3.
        // Depth is kept.
        Run(MoveTo(thing, new Vector3(Dice.Real(MathF.Min(a.X, b.X), MathF.Max(a.X, b.X)), Dice.Real(MathF.Min(a.Y, b.Y), MathF.Max(a.Y, b.Y)), thing.Position.Z), Carried));
        // Runs from the start of the move, so the piece lies about 0.4 - 0.35 = 0.05 seconds
        // before the tool is released.
        yield return Wait.Seconds(Laid);
        tool.SetParent(Object);
        blockUpdate = false;
    }
}
