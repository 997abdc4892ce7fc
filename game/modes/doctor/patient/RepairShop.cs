namespace Hurtle.Modes.Doctor;

/// <summary>Each level hurts him in its own way: wakes the treatment that belongs to the one that is selected.</summary>
public sealed class RepairShop : Component
{
    public List<SceneObject> treatments = [];

    protected override void OnCreated()
    {
        if (treatments.Count > 0)
            treatments[Math.Clamp(LevelSelectController.Instance?.CurrentSelectedLevelIndex ?? 0, 0, treatments.Count - 1)].SetActive(true);
    }
}
