namespace Hurtle;

/// <summary>Says whether a popup lies over the screen. Each has one; with the run it is gone.</summary>
public sealed class PopupMark
{
    static readonly List<PopupMark> all = [];
    readonly PerRun<bool> isUp = new(false);

    public PopupMark() => all.Add(this);

    public bool IsUp { get => isUp.Value; set => isUp.Value = value; }

    /// <summary>Whatever it is: drags are meant for it, and who else wants to show something waits.</summary>
    public static bool IsAnyUp => all.Exists(static mark => mark.IsUp);
}
