using Hurtle;

namespace Utils;

/// <summary>What a phone would do and a desktop does in its own way, or not at all. The desktop program and tests put in their own.</summary>
public class Device
{
    public static Device Current { get; set; } = new();

    /// <summary>Keeps the screen from sleeping during a run.</summary>
    public virtual bool KeepAwake { get; set; }

    /// <summary>Whether anything can be felt.</summary>
    public virtual bool CanPulse => false;

    /// <summary>Lets the device tremble for a moment: 1 is light, 3 is heavy.</summary>
    public virtual void Pulse(int strength) { }

    /// <summary>Shows a line outside the game after a while, as long as the program lives.</summary>
    public virtual void ScheduleNotice(string text, TimeSpan after) { }

    /// <summary>Forgets those that haven't been shown.</summary>
    public virtual void ClearNotices() { }

    public virtual string Name => Environment.MachineName;

    /// <summary>Opponents that are presented as other players need one. The machine's cable doesn't matter: nothing is sent.</summary>
    public virtual bool HasNetwork => true;

    /// <summary>How much memory the machine has, in megabytes.</summary>
    public virtual int Memory => (int)Math.Min(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20, int.MaxValue);

    /// <summary>How full its battery is, 0 to 1; on the mains it is always full.</summary>
    public virtual float Battery => 1;

    /// <summary>The version of the installed game.</summary>
    public virtual string Version => VersionInfo.VersionString;
}
