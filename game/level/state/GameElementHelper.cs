using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Takes its object away for good once it was hit: it is missing from the next load on. Or kicks it as the run starts.</summary>
public sealed class GameElementHelper : Component
{
    /// <summary>What <see cref="GoneForGood"/> knows of it.</summary>
    const int Hit = 5;

    /// <summary>The hit that counts is the one that sets off the prop on this object.</summary>
    public bool useOnKinemateRigid;

    /// <summary>The object is there until its first hit.</summary>
    public bool activeTillFirstColl = true;

    /// <summary>
    /// How the object is known in players' files: by its name, so that all of that name go together; by its place in the level; or by a number.
    /// </summary>
    public bool useNamesHashCode, useGUIDAsKey, useAllParentsName;
    public int key;

    /// <summary>The object comes loose as the run starts, with so many m/s.</summary>
    public bool addForceOnJump;
    public Vector3 velocity;

    int Key => useNamesHashCode ? TextHash.Of(Name) : useGUIDAsKey || useAllParentsName ? GoneForGood.KeyOf(Object) : key;

    protected override void OnCreated()
    {
        if (GoneForGood.Has(Key))
            Object.SetActive(false);
        else if (useOnKinemateRigid)
            Get<KinematicRigid>()?.OnTriggerEnterEvent.Add(SceneObjectCollide);
    }

    protected override void OnFirstFrame()
    {
        if (addForceOnJump)
            GameManager.Instance?.OnGameplayStart.Add(Kick);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(Kick);

    public void SceneObjectCollide()
    {
        if (activeTillFirstColl)
            GoneForGood.Add(Key, Hit);
    }

    void Kick()
    {
        if (Get<Body>() is not { } body)
            return;
        body.IsKinematic = false;
        body.AddForce(velocity, ForceMode.VelocityChange);
    }
}
