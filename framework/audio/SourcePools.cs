/*
 * Two pools keep audio sources ready for reuse: one holds bare sources, the other scene objects
 * that carry one. Each fills itself on construction, and Clear destroys the root after the
 * elements, which ends the pool's use.
 */
using System.Numerics;
using Tumble.Audio;
using Tumble.Objects;

namespace Talvori.Audio;

/// <summary>Sources for sounds that have no place.</summary>
public sealed class AudioSourceObjectPool : ComponentObjectPool<AudioSource>
{
    public AudioSourceObjectPool(int size)
    {
        Root.Persist();
        // A negative size counts as 0: cast to uint as it is, -1 would become 4294967295.
        Populate((uint)Math.Max(size, 0));
    }

    public override void Clear()
    {
        base.Clear();
        EngineObject.Destroy(Root);
    }
}

/// <summary>Objects with a source each, to hang below what they sound from.</summary>
public sealed class AudioSceneObjectPool : BaseObjectPool<SceneObject>
{
    readonly SceneObject root = new(nameof(AudioSceneObjectPool) + "Root");

    public AudioSceneObjectPool(int size)
    {
        root.Persist();
        Populate((uint)Math.Max(size, 0));
    }

    public override void Clear()
    {
        base.Clear();
        EngineObject.Destroy(root);
    }

    protected override SceneObject CreateElement()
    {
        var carrier = new SceneObject("3dSoundSceneObject");
        carrier.Add<AudioSource>();
        carrier.SetParent(root);
        return carrier;
    }

    protected override void DestroyElement(SceneObject element) => EngineObject.Destroy(element);

    /// <summary>
    /// The element may still hang below what it sounded from, so it returns to the root first; its
    /// position is zeroed after that, being relative to the parent.
    /// </summary>
    protected override void OnObjectReturned(SceneObject element)
    {
        element.SetParent(root);
        element.Transform.LocalPosition = Vector3.Zero;
    }
}
