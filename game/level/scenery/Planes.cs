namespace Tanks;

/// <summary>Planes that are hidden until they are called, and then fly straight ahead.</summary>
public sealed class PlaneController : Component
{
    /// <summary>The planes fly as soon as they are there.</summary>
    public bool autoStart;
    public bool moveInProgress;

    /// <summary>How fast the planes fly, in metres a second.</summary>
    public float speed = 10;

    /// <summary>The object that holds the planes: it is shown when they are called.</summary>
    public SceneObject planesParent = null!;

    protected override void OnFirstFrame()
    {
        planesParent.SetActive(false);
        if (autoStart)
            Activate();
    }

    public void Activate()
    {
        planesParent.SetActive(true);
        moveInProgress = true;
    }

    protected override void OnFrame()
    {
        if (moveInProgress)
            Transform.Position += Transform.Forward * (speed * Clock.Delta);
    }
}

/// <summary>Calls several flights of planes at once.</summary>
public sealed class PlanesTrigger : Component
{
    public List<PlaneController> planes = [];

    public void Activate()
    {
        foreach (var plane in planes)
            plane.OrNull()?.Activate();
    }
}
