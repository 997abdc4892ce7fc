using Hurtle.Audio;
using Tumble.Animation;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>The flag that is planted where a run ended.</summary>
public sealed class FlagMarker : SceneSingleton<FlagMarker>
{
    public ClipPlayer? anim;
    public ParticleSystem? particles;
    public BoxCollider? boxCollider;
    public Body? rigidbody;

    /// <param name="parent">What it stands on, and goes along with.</param>
    public void Show(Vector3 position, Transform? parent)
    {
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.flag, 0.5f);
        Transform.Position = position;
        // So many degrees as the camera's quaternion has in its y: next to none. It stands square to the world, wherever one looks from.
        Transform.Rotation = Angles.ToTurn(0, Camera.Main?.Transform.Rotation.Y ?? 0, 0);
        Object.SetParent(parent.OrNull()?.Object);
        particles.OrNull()?.Emit(50);
        anim.OrNull()?.Play();
        if (Alive(boxCollider))
            boxCollider.IsTrigger = false;
        if (Alive(rigidbody))
            rigidbody.IsKinematic = true;
    }
}
