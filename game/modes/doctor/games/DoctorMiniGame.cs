using Tumble.Input;

namespace Hurtle.Modes.Doctor;

/// <summary>
/// Sweeping or leads, as its scene wants. It isn't the one that the treats start: with leads it begins by itself, else its scene says when, as
/// with a <see cref="TreatEvent"/>.
/// </summary>
public sealed class DoctorMiniGame : ElectrodeTreatment
{
    /// <summary>The ring shows the group of the last spot in place of what is under the tool.</summary>
    public bool USE_neighbor_progress;

    /// <summary>Objects that are shown while the finger is down.</summary>
    public List<SceneObject> enableOnTouch = [];

    /// <summary>The spots, or leads, come in any order.</summary>
    public bool shuffleTargetsOrder;

    public bool isDefibrillator;

    public DoctorMiniGame() => defDelay = 0.2f;

    protected override void OnStarted()
    {
        if (allMiniGameTargets.Count == 0)
            GetGameTargets();
        if (Alive(toolProgressBar))
            toolProgressBar.Material.colour = Colour.White;
        ShowRing(0);
        currTargets.Clear();
        camera.Enabled = true;
        if (shuffleTargetsOrder)
            allMiniGameTargets = [.. allMiniGameTargets.OrderBy(static _ => Dice.Real())];
        if (!isDefibrillator)
            return;
        HideLeads();
        isDuring = miniGameStarded = true;
    }

    protected override void Tick()
    {
        Defibrillator();
        if (!isDefibrillator)
        {
            if (isDuring)
                enableOnTouch.SetActive(Controls.PointerHeld);
            base.Tick();
            return;
        }
        GoOn();
        if (Charge())
            ShowProgress();
    }

    protected override void ShowProgress()
    {
        if (USE_neighbor_progress)
            ShowGroup();
        else if (isDefibrillator)
            ShowAtLead();
        else
            ShowUnderTool();
    }
}
