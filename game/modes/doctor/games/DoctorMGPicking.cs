namespace Hurtle.Modes.Doctor;

/// <summary>Picks out what sticks in him. Somebody may look on: his eyes follow the tool, and he blinks.</summary>
public sealed class DoctorMGPicking : AreaTreatment
{
    /// <summary>Seconds for which the lids are shut, and from one blink to the next.</summary>
    static readonly (float Least, float Most) shut = (0.13f, 0.25f), open = (0.13f, 2.5f);

    /// <summary>The tool's way over the screen, in metres, that takes the eyes from one end to the other.</summary>
    const float Wide = 5, High = 20;

    /// <summary>They look up and down by less than to the sides.</summary>
    const float Flat = 0.8f;

    /// <summary>His eyelids, shown for a blink.</summary>
    public SceneObject? eyelids;

    /// <summary>The eyes, which move to where the tool is, so far to each side.</summary>
    public Transform? eyes;
    public float eyeMovementFactor = 1;

    public override void ShowMiniGame()
    {
        base.ShowMiniGame();
        if (Alive(eyelids))
            Run(EyesLidsCoro(eyelids));
    }

    static IEnumerator EyesLidsCoro(SceneObject lids)
    {
        while (Alive(lids))
        {
            lids.SetActive(true);
            yield return Wait.Seconds(Dice.Real(shut.Least, shut.Most));
            lids.SetActive(false);
            yield return Wait.Seconds(Dice.Real(open.Least, open.Most));
        }
    }

    protected override void Tick()
    {
        if (Alive(eyes))
            Look(eyes, tool.Transform.LocalPosition);
        base.Tick();
    }

    void Look(Transform moved, Vector3 at) => moved.LocalPosition = eyeMovementFactor * new Vector3(
        2 * Math.Clamp(at.X / Wide + 0.5f, 0, 1) - 1, Flat * (2 * Math.Clamp(at.Y / High + 0.5f, 0, 1) - 1), 0);

    protected override void Take(DoctorMiniGameTarget spot) => spot.BeginAnimations(currActionTime);

    protected override void ShowProgress() => Progress = ShowUnderTool();
}
