using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>One shot of a <see cref="MachineGun"/>.</summary>
public sealed class Bullet : Component
{
    Body? rigid;

    protected override void OnCreated() => rigid = Get<Body>();

    /// <summary>Flies backwards along the gun: guns are authored that way round.</summary>
    /// <param name="power">m/s</param>
    public void Shoot(Quaternion rot, Vector3 pos, float power)
    {
        Transform.Place(pos, rot);
        Object.SetActive(true);
        if (rigid is null)
            return;
        rigid.IsKinematic = false;
        rigid.Velocity = Transform.Forward * -power;
    }
}
