using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Time;

/// <summary>What happens to the program as a whole: in the background, out of focus, about to end.</summary>
public static class App
{
    static readonly List<Func<bool>> stillSaving = [];

    public static bool IsPaused { get; private set; }
    public static bool IsFocused { get; private set; } = true;

    /// <summary>Set from the moment in which "quit" is told. Frames go on until what must be saved is saved, 2 s at most.</summary>
    public static bool IsQuitting { get; private set; }

    public static bool MayEnd => IsQuitting && !stillSaving.Exists(static busy => busy());

    public static event Action<bool>? Paused, Focused;
    public static event Action? Quitting;

    /// <summary>Keeps the frames going after "quit" while the answer is yes.</summary>
    public static void HoldQuitWhile(Func<bool> busy) => stillSaving.Add(busy);

    /// <summary>Pauses the program or lets it go on. Others are told only when that changes something.</summary>
    public static void SetPaused(bool paused)
    {
        if (paused == IsPaused)
            return;
        IsPaused = paused;
        Tell(c => c.OnAppPaused(paused));
        Events.Raise(Paused, paused);
        if (paused)
            Prefs.Flush();   // no frame comes that would
    }

    public static void SetFocused(bool focused)
    {
        if (focused == IsFocused)
            return;
        IsFocused = focused;
        Tell(c => c.OnAppFocused(focused));
        Events.Raise(Focused, focused);
    }

    /// <summary>The player or the system wants the program to end. Only the first call counts.</summary>
    public static void Quit()
    {
        if (IsQuitting)
            return;
        IsQuitting = true;
        Tell(static c => c.OnAppQuit());
        Events.Raise(Quitting);
    }

    static void Tell(Action<Component> what)
    {
        foreach (var component in Find.All<Component>(inactiveToo: false))
            if (component.isCreated)
                Guard.Call(component, what);
    }

    internal static void Reset()
    {
        stillSaving.Clear();
        IsPaused = IsQuitting = false;
        IsFocused = true;
        Paused = Focused = null;
        Quitting = null;
    }
}
