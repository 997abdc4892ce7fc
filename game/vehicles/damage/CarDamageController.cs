using Tumble.Drawing;

namespace Hurtle.Vehicles;

/// <summary>
/// What a crash does to the vehicle. Its body has zones: each is dented by hits from its own side, its collider shrinks with the dent, and
/// the two at the ends lose wheels. Everything else that can come off is a <see cref="CarPart"/> and hears of the dents.
/// </summary>
public sealed partial class CarDamageController : Component
{
    /// <summary>Zones with wheels; the front also has the headlights. The belly has none, but all axles are bolted to it.</summary>
    const int Front = 0, Rear = 2, Belly = 3;

    /// <summary>A weaker blow, along a zone's direction, leaves no dent. With the usual factor that is 13 m/s.</summary>
    const float LeastBlow = 0.1f;

    /// <summary>The worst dent; 1 is a full one.</summary>
    const float Wreck = 3;

    /// <summary>A zone was dented: its mesh, the number of its dent there, and how badly. All vehicles of the scene tell it here.</summary>
    public static event Action<MeshRenderer, int, float>? DamageChangedEvent;

    /// <summary>Logs how hard each hit is for each zone.</summary>
    public bool DEBUG;

    /// <summary>Hits bend the body; else they only knock off wheels.</summary>
    public bool useBlendShapes;

    /// <summary>From the speed of a hit, in m/s, to its blow.</summary>
    public float collisionForceFactor = 0.0075f;

    /// <summary>Seconds of game time until the next hit can do harm.</summary>
    public float collisionBlendInterval = 0.33f;

    /// <summary>How far a full dent bends the mesh; 1 is as its author made it.</summary>
    public float blendValueMultiplier = 1;

    // A place for each zone in each of these.

    /// <summary>The mesh that shows the zone's dent, and the number of the dent there.</summary>
    public MeshRenderer[] blendedMesh = [];
    public int[] blendedMeshID = [0, 0, 0];

    /// <summary>From where a hit comes that dents the zone, along the vehicle's axes: (0, 0, -1) for what stands before its nose.</summary>
    public Vector3[] blendDirection = [];

    /// <summary>How bad a dent a blow makes.</summary>
    public float[] blendForceMultiplier = [];

    /// <summary>Holds the zone's colliders, and its scale at a full dent. Zones may do without.</summary>
    public Transform?[] collidersTrans = [];
    public Vector3[] colliderMinScale = [];

    /// <summary>Further dents that come together with a zone's own.</summary>
    public bool useAdditionalBlendID;
    public ClassBlendID[] blendedMeshAdditionalIDs = [new(), new(), new()];

    /// <summary>Lamps that go out at the first dent in front.</summary>
    public SceneObject[] headlights = [];

    Vector3[] colliderMaxScale = [];
    MeshRenderer[] followers = [];
    float allowNextCollisionBlendTime;
    bool checkHeadlights = true;

    /// <summary>The vehicle, or the pivot in it that rolls.</summary>
    SceneObject TransParent => Object.Parent!;

    /// <summary>More dents for the mesh of one zone.</summary>
    public sealed class ClassBlendID
    {
        public int[] blendID = [];

        public void SetBlend(MeshRenderer mesh, float weight)
        {
            foreach (int id in blendID)
                mesh.SetWeight(id, weight);
        }
    }

    protected override void OnFirstFrame()
    {
        colliderMaxScale = Array.ConvertAll(collidersTrans, static holder => holder.OrNull()?.LocalScale ?? Vector3.One);
        followers = [.. Object.AllInChildren<MeshRenderer>(inactiveToo: true).Where(r => r.Mesh is { Morphs.Length: > 0 } && !blendedMesh.Contains(r))];
        SetUpCollisions();
        Enabled = false;
    }

    /// <summary>The vehicle was hit. A hit right after another one does no harm.</summary>
    /// <param name="velocity">How fast the other thing came, seen from the vehicle.</param>
    public void AddCollisionVector(Vector3 velocity)
    {
        if (Clock.Now < allowNextCollisionBlendTime)
            return;
        allowNextCollisionBlendTime = Clock.Now + collisionBlendInterval;
        var blow = TransParent.Transform.ToLocalDirection(velocity * collisionForceFactor);
        for (int zone = 0; zone < blendedMesh.Length; zone++)
        {
            float dot = Vector3.Dot(blow, blendDirection[zone]);
            if (DEBUG)
                EngineLog.Info($"___---^^^ i = {zone}, dot = {dot}");
            if (dot < LeastBlow)
                continue;
            float strength = dot * blendForceMultiplier[zone];
            if (useBlendShapes)
                Dent(zone, strength);
            else
                LoseWheel(zone, strength);
        }
    }

    void Dent(int zone, float strength)
    {
        var mesh = blendedMesh[zone];
        int id = blendedMeshID[zone];
        float damage = MathF.Min(Wreck, strength + mesh.GetWeight(id) / blendValueMultiplier);
        float weight = blendValueMultiplier * damage;
        mesh.SetWeight(id, weight);
        if (useAdditionalBlendID)
            blendedMeshAdditionalIDs[zone].SetBlend(mesh, weight);
        BendAlong(mesh);
        if (zone < collidersTrans.Length && Alive(collidersTrans[zone]))
            collidersTrans[zone]!.LocalScale = Ease.Mix(colliderMaxScale[zone], colliderMinScale[zone], damage);
        Events.Each(DamageChangedEvent, h => h(mesh, id, damage));
        if (zone == Front && checkHeadlights)
        {
            checkHeadlights = false;
            headlights.SetActive(false);
        }
        BendAxles(zone, damage);
        LoseWheels(zone, damage);
    }

    /// <summary>The front looks as after so bad a blow more, but nothing comes off, and it drives as before.</summary>
    public void PushIn(float damage)
    {
        var mesh = blendedMesh[Front];
        int id = blendedMeshID[Front];
        mesh.SetWeight(id, MathF.Min(Wreck * blendValueMultiplier, mesh.GetWeight(id) + damage * blendValueMultiplier));
        BendAlong(mesh);
    }

    /// <summary>What is still attached takes the same dents, or it would stick out.</summary>
    void BendAlong(MeshRenderer mesh)
    {
        foreach (var part in followers)
            if (Alive(part) && part.Object.IsBelow(Object))
                for (int i = 0; i < part.Mesh!.Morphs.Length; i++)
                    part.SetWeight(i, mesh.GetWeight(i));
    }

    internal static void Reset() => DamageChangedEvent = null;
}
