using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Looks different while the vehicle is on it: lit, or dented.</summary>
public sealed class ChangeMaterialTrigger : Component, ITriggerEntered, ITriggerLeft
{
    public Material? materialOnEnter;

    /// <summary>What changes its look; if none is named, what is seen of this object itself.</summary>
    public Renderer? rendererToApply;

    /// <summary>The new look stays when the vehicle leaves.</summary>
    public bool onlyEnable;

    /// <summary>The old look comes back for good once the run is won.</summary>
    public bool setExitAfterSceneWin;

    Material? materialOnExit;
    SceneTarget? target;
    bool triggerEntered;

    protected override void OnFirstFrame()
    {
        rendererToApply = rendererToApply.OrNull() ?? Get<Renderer>();
        materialOnExit = rendererToApply.OrNull()?.SharedMaterials is [var first, ..] ? first : null;
        if (!setExitAfterSceneWin)
            return;
        target = Find.First<SceneTarget>();
        target?.sceneWinEvent.Add(HandleWin);
    }

    protected override void OnDestroyed()
    {
        if (Alive(target))
            target.sceneWinEvent.Remove(HandleWin);
    }

    public void OnTriggerEntered(Collider other)
    {
        if (!triggerEntered && Played.Of(other) is not null)
            Show(materialOnEnter, entered: true);
    }

    public void OnTriggerLeft(Collider other)
    {
        if (triggerEntered && !onlyEnable && Played.Of(other) is not null)
            Show(materialOnExit, entered: false);
    }

    void HandleWin(SceneObject by)
    {
        Show(materialOnExit, entered: false);
        if (Get<Collider>() is { } own)
            own.Enabled = false;
    }

    void Show(Material? material, bool entered)
    {
        triggerEntered = entered;
        if (!Alive(rendererToApply))
            return;
        var materials = rendererToApply.SharedMaterials;
        materials[0] = material;
        rendererToApply.SharedMaterials = materials;
    }
}
