namespace Utils;

/// <summary>What a phone would do and a desktop does in its own way, or not at all. The desktop program and tests put in their own.</summary>
public class Device
{
    public static Device Current { get; set; } = new();

    /// <summary>Keeps the screen from sleeping during a run.</summary>
    public virtual bool KeepAwake { get; set; }

    /// <summary>A haptic pulse, 1 light to 3 heavy.</summary>
    public virtual void Pulse(int strength) { }

    /// <summary>The version of the installed game.</summary>
    public virtual string Version => VersionInfo.VersionString;
}
