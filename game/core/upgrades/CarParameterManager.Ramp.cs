namespace Hurtle;

/// <summary>How many pieces the ramp may have that a player draws.</summary>
public sealed partial class CarParameterManager
{
    /// <summary>Pieces that the player got for videos.</summary>
    public static int VideoDrawRampChunks
    {
        get => Prefs.GetInt("VideoChunkCount");
        set => Prefs.SetInt("VideoChunkCount", value);
    }

    public static int AvailableDrawRampChunks => MaxDrawRampChunks + VideoDrawRampChunks;
}
