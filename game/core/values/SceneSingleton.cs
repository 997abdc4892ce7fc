namespace Utils;

/// <summary>Base of managers, popups and displays of which a scene has one: the first created is the one, until it is destroyed.</summary>
public abstract class SceneSingleton<T> : Component where T : SceneSingleton<T>
{
    static T? instance;
    bool isSetUp;

    /// <summary>Searches the scene if none is known; null if it has none. The search finds active objects only, what is known may be inactive.</summary>
    public static T? Instance
    {
        get
        {
            if (Alive(instance))
                return instance;
            instance = Find.First<T>();
            instance?.SetUpOnce();
            return instance;
        }
    }

    public static bool IsInstanceExists => Instance is not null;

    /// <summary>Without a search: for the frame path.</summary>
    public static bool IsInstanceNotNull => Alive(instance);

    /// <summary>Who overrides it calls it first.</summary>
    protected override void OnCreated()
    {
        if (!Alive(instance))
            instance = (T)this;
        SetUpOnce();
    }

    void SetUpOnce()
    {
        if (isSetUp)
            return;
        isSetUp = true;
        SetUp();
    }

    /// <summary>What has to be ready for the first who asks for it, which may be before it is created.</summary>
    protected virtual void SetUp() { }
}
