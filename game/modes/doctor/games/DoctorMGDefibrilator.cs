using Tumble.Drawing;
using Tumble.Input;

namespace Hurtle.Modes.Doctor;

/// <summary>Charges him: leads are dragged to his ears, one by one, and held there. A strip on the monitor shows whether he is awake.</summary>
public sealed class DoctorMGDefibrilator : MiniGameBase
{
    /// <summary>Metres from the spot at which a lead works; the parts of the way that it makes in a second with the finger, and back home.</summary>
    const float Reach = 1, Follow = 60, Home = 3;

    /// <summary>A beat enters the strip from beyond this; and so often it is heard after he has woken.</summary>
    const float Entrance = -3.4f;
    const int BeatsHeard = 7;

    // The strip's parts from left to right, in its own units: where they go round, how far they are apart, and how many pass in a second.
    public float defMaxX = 4, defDelta = 2.2f, defSpeed = 5;
    public Sprite[] defLines = [];
    public Picture? defLifeSignal, defNoLifeSignal;

    /// <summary>Where the leads lie.</summary>
    public Transform defibrilattoStartPos = null!;

    public List<AnimatedObject> animatonsOnEndAction = [];
    public AudioClipPlayer? defibrilatorUseAudio, ekgAliveAudio, electrodeActiveAudio, defibrilatorActiveAudio;
    public float defDelay;

    DoctorMiniGameTarget? lastTarget;
    int aliveAudioCounter;

    protected override float Applause => 2;

    protected override Vector3? Wanted => lastTarget?.Spot;

    protected override void OnStarted()
    {
        base.OnStarted();
        foreach (var lead in allMiniGameTargets)
            lead.Object.SetActive(false);
        defibrilatorActiveAudio.OrNull()?.PlayRandom();
    }

    protected override void Tick()
    {
        Defibrillator();
        if (!miniGameStarded || isEndGame)
            return;
        base.Tick();
        if (isEndGame)
            return;
        if (lastTarget is null)
            TakeNext();
        else
        {
            lastTarget.TargetIsActive();
            if ((defDelay -= Clock.Delta) > 0)
                return;
            if (Controls.PointerPressed)
                electrodeActiveAudio.OrNull()?.PlayRandom();
            Drag(lastTarget, lastTarget.movableElement!);
        }
        if (lastTarget is not null && Alive(toolProgressBar))
            toolProgressBar.Transform.Position = lastTarget.movableElement!.Position with { Z = toolProgressBar.Transform.Position.Z };
        ShowRing(lastTarget?.progress ?? 0);
    }

    void TakeNext()
    {
        lastTarget = allMiniGameTargets.Find(static t => !t.done && !t.Object.ActiveSelf);
        if (lastTarget is null)
            return;
        lastTarget.Object.SetActive(true);
        lastTarget.movableElement!.Position = defibrilattoStartPos.Position;
        electrodeActiveAudio.OrNull()?.PlayRandom();
    }

    void Drag(DoctorMiniGameTarget spot, Transform lead)
    {
        bool isHeld = Controls.PointerHeld;
        lead.Position = Ease.Mix(lead.Position, isHeld ? tool.Transform.Position : defibrilattoStartPos.Position, Clock.Delta * (isHeld ? Follow : Home));
        if (Distance(lead.Position, spot.Spot) >= Reach)
            return;
        allowTimeFlow = true;
        if (!spot.Treat(Clock.Delta / currActionTime))
            return;
        lead.Position = spot.Spot;
        Finish(spot, lead.Position);
        lastTarget = null;
        defibrilatorUseAudio.OrNull()?.PlayRandom();
        Vibration.PlayMediumVibe();
        DefSignal();
        foreach (var anim in animatonsOnEndAction)
            anim.Enable();
    }

    /// <summary>The strip runs: flat until he wakes.</summary>
    void Defibrillator()
    {
        for (int i = 0; i < defLines.Length; i++)
        {
            var line = defLines[i].Transform;
            if (line.LocalPosition.X > defMaxX)
            {
                line.LocalPosition = line.LocalPosition.WithX(defLines[(i + 1) % defLines.Length].Transform.LocalPosition.X - defDelta);
                defLines[i].picture = isWin ? defLifeSignal : defNoLifeSignal;
                if (isWin && aliveAudioCounter++ < BeatsHeard)
                    ekgAliveAudio.OrNull()?.PlayRandom();
            }
            line.LocalPosition += new Vector3(defSpeed * Clock.Delta, 0, 0);
        }
    }

    /// <summary>One beat: the next part that comes in shows it.</summary>
    public void DefSignal()
    {
        Sprite? next = null;
        foreach (var line in defLines)
            if (line.Transform.LocalPosition.X < Entrance && (next is null || line.Transform.LocalPosition.X > next.Transform.LocalPosition.X))
                next = line;
        if (next is not null)
            next.picture = defLifeSignal;
        ekgAliveAudio.OrNull()?.PlayRandom();
    }
}
