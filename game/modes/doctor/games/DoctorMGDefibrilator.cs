namespace Hurtle.Modes.Doctor;

/// <summary>The leads alone. What they are fixed to comes into view as it begins.</summary>
public sealed class DoctorMGDefibrilator : ElectrodeTreatment
{
    /// <summary>Seconds from the start until the device comes, and for which it is on its way.</summary>
    const float ComesAfter = 1, Comes = 1;

    /// <summary>The device, and its place below its parent once it has come.</summary>
    public Transform? defibrilator;
    public Vector3 defibrilatorPlace = new(0, -11.3f, 22.92f);

    protected override int MostBeats => 7;
    protected override float Applause => 2;

    protected override void OnStarted()
    {
        base.OnStarted();
        HideLeads();
    }

    public override void StartMiniGame()
    {
        base.StartMiniGame();
        if (Alive(defibrilator))
            LocalMoveTo(defibrilator, defibrilatorPlace, Comes, ComesAfter);
    }

    public void LocalMoveTo(Transform moved, Vector3 to, float duration, float delay) => Run(MoveTo(moved, to, duration, isLocal: true, delay));

    protected override void Tick()
    {
        Defibrillator();
        if (!miniGameStarded || isEndGame)
            return;
        GoOn();
        if (isEndGame)
            return;
        lastTarget?.TargetIsActive();
        if (Charge())
            ShowAtLead();
    }

    protected override void ShowProgress() => ShowAtLead();
}
