namespace Hurtle.Ragdolls;

/// <summary>Switches off parts of a figure that its level doesn't need.</summary>
public sealed class RagdollPartsDisabler : Component
{
    public List<SceneObject> disablePartsOfRigids = [];

    protected override void OnFirstFrame() => disablePartsOfRigids.SetActive(false);
}
