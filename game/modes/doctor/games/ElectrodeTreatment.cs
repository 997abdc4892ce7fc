using Hurtle.Audio;
using Tumble.Drawing;
using Tumble.Input;

namespace Hurtle.Modes.Doctor;

/// <summary>Charges him: leads are dragged to their spots, one by one, and held there. A strip on the monitor shows whether he is awake.</summary>
public abstract class ElectrodeTreatment : AreaTreatment
{
    /// <summary>Metres from the spot at which a lead works; the parts of the way that it makes in a second with the finger, and back home.</summary>
    const float Reach = 1, Follow = 60, Home = 3;

    /// <summary>Seconds in which a lead is back home once he has no more patience.</summary>
    const float FallsBack = 0.4f;

    /// <summary>Metres before the tool and before the spot: a lead is never hidden by what it bites.</summary>
    const float BeforeTool = 2, BeforeSpot = 1;

    /// <summary>A beat enters the strip from beyond this.</summary>
    const float Entrance = -3.4f;

    // The strip's parts from left to right, in its own units: where they go round, how far they are apart, and how many pass in a second.
    public float defMaxX = 4, defDelta = 2.2f, defSpeed = 5;
    public Sprite[] defLines = [];
    public Picture? defLifeSignal, defNoLifeSignal;

    /// <summary>The place where the leads lie at first.</summary>
    public Transform defibrilattoStartPos = null!;

    public List<AnimatedObject> animatonsOnEndAction = [];
    public AudioClipPlayer? defibrilatorUseAudio, ekgAliveAudio, electrodeActiveAudio, defibrilatorActiveAudio;

    /// <summary>Seconds of looking before the leads can be moved.</summary>
    public float defDelay;

    int beatsHeard;

    /// <summary>So often his heart is heard after he has woken.</summary>
    protected virtual int MostBeats => int.MaxValue;

    protected void HideLeads()
    {
        foreach (var lead in allMiniGameTargets)
            lead.Object.SetActive(false);
        defibrilatorActiveAudio.OrNull()?.PlayRandom();
    }

    /// <summary>Charges the leads. False if it is still too early.</summary>
    protected bool Charge()
    {
        if (lastTarget is null)
            TakeNext();
        else if ((defDelay -= Clock.Delta) > 0)
            return false;
        else
        {
            if (Controls.PointerPressed)
                electrodeActiveAudio.OrNull()?.PlayRandom();
            Drag(lastTarget, lastTarget.movableElement!);
        }
        return true;
    }

    void TakeNext()
    {
        lastTarget = allMiniGameTargets.Find(static t => !t.done && !t.Object.ActiveSelf);
        if (lastTarget is null)
            return;
        currTargets.Add(lastTarget);
        lastTarget.Object.SetActive(true);
        lastTarget.movableElement!.Position = defibrilattoStartPos.Position;
        electrodeActiveAudio.OrNull()?.PlayRandom();
    }

    void Drag(DoctorMiniGameTarget spot, Transform lead)
    {
        bool isHeld = Controls.PointerHeld;
        var goal = isHeld ? tool.Transform.Position - new Vector3(0, 0, BeforeTool) : defibrilattoStartPos.Position;
        lead.Position = Ease.Mix(lead.Position, goal, Clock.Delta * (isHeld ? Follow : Home));
        if (Distance(lead.Position, spot.Spot) >= Reach)
            return;
        allowTimeFlow = true;
        if (!spot.Treat(Clock.Delta / currActionTime))
            return;
        lead.Position = spot.Spot - new Vector3(0, 0, BeforeSpot);
        Finish(spot, lead.Position);
        lastTarget = null;
        currTargets.Clear();
        defibrilatorUseAudio.OrNull()?.PlayRandom();
        Vibration.PlayMediumVibe();
        DefSignal();
        foreach (var anim in animatonsOnEndAction)
            anim.Enable();
    }

    /// <summary>The lead goes home: its cable would lie across his face on the result.</summary>
    public override void MiniGameLose()
    {
        base.MiniGameLose();
        if (lastTarget?.movableElement is { } lead)
            Run(MoveTo(lead, defibrilattoStartPos.Position, FallsBack));
    }

    /// <summary>The ring goes with the lead, and shows how far that has charged him.</summary>
    protected void ShowAtLead()
    {
        if (lastTarget is not null && Alive(toolProgressBar))
            toolProgressBar.Transform.Position = lastTarget.movableElement!.Position with { Z = toolProgressBar.Transform.Position.Z };
        ShowRing(lastTarget?.progress ?? 0);
    }

    /// <summary>The strip runs: flat until he wakes.</summary>
    protected void Defibrillator()
    {
        for (int i = 0; i < defLines.Length; i++)
        {
            var line = defLines[i].Transform;
            if (line.LocalPosition.X > defMaxX)
            {
                line.LocalPosition = line.LocalPosition.WithX(defLines[(i + 1) % defLines.Length].Transform.LocalPosition.X - defDelta);
                defLines[i].picture = isWin ? defLifeSignal : defNoLifeSignal;
                if (isWin && beatsHeard++ < MostBeats)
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
