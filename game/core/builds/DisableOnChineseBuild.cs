using Hurtle;

namespace MultiProject;

/// <summary>Puts objects into the state that they have in every build but a Chinese one; no build is Chinese by now.</summary>
public sealed class DisableOnChineseBuild : Component
{
    /// <summary>The object isn't meant for other builds than a Chinese one.</summary>
    public bool disableThisObject = true;

    /// <summary>Objects that are switched on, as this is no Chinese build.</summary>
    public List<SceneObject> disableObjects = [];

    /// <summary>Objects that are switched off, as this is no Chinese build.</summary>
    public List<SceneObject> enableObjects = [];

    protected override void OnCreated()
    {
        disableObjects.SetActive(true);
        enableObjects.SetActive(false);
    }
}
