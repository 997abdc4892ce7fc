namespace Hurtle.Modes.Doctor;

/// <summary>The leads alone. What they are fixed to comes into view as it begins.</summary>
public sealed class DoctorMGDefibrilator : ElectrodeTreatment
{
    /// <summary>Seconds from the start until the device comes, and for which it is on its way.</summary>
    const float ComesAfter = 1, Comes = 1;

    /// <summary>The device, and its place below its parent once it is there.</summary>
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

    public void LocalMoveTo(Transform moved, Vector3 to, float duration, float delay) => Run(LocalMoveToCoro(moved, to, duration, delay));

    static IEnumerator LocalMoveToCoro(Transform moved, Vector3 to, float duration, float delay)
    {
        var from = moved.LocalPosition;
        yield return Wait.Seconds(delay);
        for (float start = Clock.Now; Alive(moved) && Clock.Now - start <= duration;)
        {
            moved.LocalPosition = Vector3.Lerp(from, to, Ease.Smooth(0, 1, (Clock.Now - start) / duration));
            yield return Wait.EndOfFrame;
        }
        if (Alive(moved))
            moved.LocalPosition = to;
    }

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
