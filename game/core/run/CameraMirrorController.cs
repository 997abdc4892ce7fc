namespace Hurtle;

/// <summary>The player's choice to see the world mirrored: left is right.</summary>
public static class CameraMirrorController
{
    const string Key = "CameraMirrorVertical";

    /// <summary>Turns a picture over, left to right.</summary>
    public static readonly Matrix4x4 VerticalScaleMatrix = Matrix4x4.CreateScale(-1, 1, 1);

    static int state = -1;

    /// <summary>Raised with the new choice. Whoever only writes the property is heard with the next scene.</summary>
    public static event Action<bool>? CameraVerticallyMirrorEvent;

    public static bool CameraMirrorVerticalEnabled
    {
        get
        {
            if (state == -1)
                state = Prefs.GetInt(Key);
            return state == 1;
        }
        set
        {
            if (value == CameraMirrorVerticalEnabled)
                return;
            state = value ? 1 : 0;
            Prefs.SetInt(Key, state);
        }
    }

    public static void FlipMirrorCameraInVertically()
    {
        CameraMirrorVerticalEnabled = !CameraMirrorVerticalEnabled;
        Events.Raise(CameraVerticallyMirrorEvent, CameraMirrorVerticalEnabled);
    }

    /// <summary>1, or -1 while mirrored: what the player drags to the right shall go to the right in the picture.</summary>
    public static int RightIs => CameraMirrorVerticalEnabled ? -1 : 1;

    internal static void Reset()
    {
        state = -1;
        CameraVerticallyMirrorEvent = null;
    }
}
