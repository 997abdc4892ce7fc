using Key = Tumble.Input.Key;

namespace Hurtle;

/// <summary>Tells which keys are pressed in a scene that is made to try things out. Its first key is pressed by itself.</summary>
public sealed class KeyboardHandler : SceneSingleton<KeyboardHandler>
{
    public static event Action<Key>? DownKeyCodeEvent, HeldKeyCodeEvent, UpKeyCodeEvent;

    /// <summary>From a press to its end.</summary>
    public static bool IsKeyDown { get; private set; }

    public Key startKeyCode = Key.Q;

    /// <summary>Groups of things change as a key goes down, or as it comes up.</summary>
    public bool enableOnDown = true, enableOnUp;

    readonly List<KeyInputHandler> keys = [];

    public bool EnableOnDown => enableOnDown;
    public bool EnableOnUp => enableOnUp;

    protected override void OnFirstFrame()
    {
        Clock.Scale = 1;
        if (startKeyCode == Key.None)
            return;
        OnDownKeyCodeEvent(startKeyCode);
        OnUpKeyCodeEvent(startKeyCode);
    }

    protected override void OnFrame()
    {
        foreach (var key in keys)
            if (Alive(key))
                key.Listen();
    }

    public void AddKey(KeyInputHandler key) => keys.Add(key);

    public static void OnDownKeyCodeEvent(Key key) => Tell(DownKeyCodeEvent, key, isDown: true);
    public static void OnHeldKeyCodeEvent(Key key) => Tell(HeldKeyCodeEvent, key, isDown: true);
    public static void OnUpKeyCodeEvent(Key key) => Tell(UpKeyCodeEvent, key, isDown: false);

    static void Tell(Action<Key>? listeners, Key key, bool isDown)
    {
        IsKeyDown = isDown;
        Events.Raise(listeners, key);
    }

    public void ReloadApplication() => GameCore.Utils.SceneLoader.ReloadApplication();

    internal static void Reset()
    {
        IsKeyDown = false;
        DownKeyCodeEvent = HeldKeyCodeEvent = UpKeyCodeEvent = null;
    }
}
