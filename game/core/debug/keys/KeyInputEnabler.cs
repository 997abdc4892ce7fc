using Key = Tumble.Input.Key;

namespace Hurtle;

/// <summary>A group of things that one key shows; every other key puts it away.</summary>
public sealed class KeyInputEnabler : Component
{
    public Key keyCode;
    public List<SceneObject> enableSceneObjects = [];

    /// <summary>What is lifted by so many metres whenever the group comes, so that what it holds can fall again.</summary>
    public Transform? parentToHeight;
    public float addHeightOnIput;

    public AuthoredEvent OnDownEvent = new(), OnHeldEvent = new(), OnUpEvent = new();

    protected override void OnCreated()
    {
        KeyboardHandler.DownKeyCodeEvent += Down;
        KeyboardHandler.HeldKeyCodeEvent += Held;
        KeyboardHandler.UpKeyCodeEvent += Up;
    }

    protected override void OnDestroyed()
    {
        KeyboardHandler.DownKeyCodeEvent -= Down;
        KeyboardHandler.HeldKeyCodeEvent -= Held;
        KeyboardHandler.UpKeyCodeEvent -= Up;
    }

    public void SetKeyCode(Key key) => keyCode = key;

    void Down(Key key)
    {
        if (key == Key.None)
            return;
        if (KeyboardHandler.Instance is { EnableOnDown: true })
            Show(key == keyCode);
        OnDownEvent.Invoke();
    }

    void Held(Key key)
    {
        if (key != Key.None)
            OnHeldEvent.Invoke();
    }

    void Up(Key key)
    {
        if (key == Key.None)
            return;
        if (KeyboardHandler.Instance is { EnableOnUp: true })
            Show(key == keyCode);
        OnUpEvent.Invoke();
    }

    void Show(bool isOn)
    {
        if (isOn && Alive(parentToHeight))
            parentToHeight.Position += new Vector3(0, addHeightOnIput, 0);
        Object.SetActive(isOn);
        enableSceneObjects.SetActive(isOn);
    }
}
