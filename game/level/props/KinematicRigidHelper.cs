using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Turns scenery into loose things, or loose things into scenery, when an event calls it.</summary>
public sealed class KinematicRigidHelper : Component
{
    /// <summary>The mass of what becomes loose, in kilograms.</summary>
    public float mass = 10;

    /// <summary>Objects that become loose, that become fixed, that appear, and that vanish.</summary>
    public List<SceneObject> addRigid = [], removeRigid = [], enableGO = [], disableGO = [];

    /// <summary>A body that gets a push, in m/s.</summary>
    public bool useChangeTorque;
    public Body? changeTorqueRigid;
    public Vector3 changeTorqueValue;

    public void CallHelper()
    {
        foreach (var o in addRigid)
            if (Alive(o))
                Loosen(o);
        foreach (var o in removeRigid)
            if (Alive(o))
                Fix(o);
        enableGO.SetActive(true);
        disableGO.SetActive(false);
        if (useChangeTorque && Alive(changeTorqueRigid))
            changeTorqueRigid.AddForce(changeTorqueValue, ForceMode.VelocityChange);
    }

    void Loosen(SceneObject o)
    {
        if (o.Get<Body>() is null)
            o.Add<Body>().Mass = mass;
        if (o.InChildren<Collider>() is not null)
            return;
        foreach (var part in o.AllInChildren<MeshRenderer>())
        {
            var collider = part.Object.Add<MeshCollider>();
            (collider.IsConvex, collider.Mesh) = (true, part.Mesh);
        }
    }

    static void Fix(SceneObject o)
    {
        if (o.Get<Body>() is { } body)
            Destroy(body);
        if (o.Get<Collider>() is { } collider)
            collider.IsTrigger = false;
    }
}
