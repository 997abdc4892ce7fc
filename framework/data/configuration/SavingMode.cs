namespace Talvori.Data;

/// <summary>When a container is saved without being asked to.</summary>
public enum SavingMode
{
    /// <summary>When the program pauses or ends.</summary>
    Minimal,

    /// <summary>As <see cref="Minimal"/>, and at every change of a property.</summary>
    Aggresive,

    /// <summary>Never.</summary>
    ManualOnly,
}
