using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Audio;

/// <summary>Plays an effect when the player's vehicle touches the object for the first time.</summary>
public sealed class SFXPlayer : Component, IContactEntered
{
    public SfxManager.ClipType clip;

    /// <summary>Sounds of which one is drawn, in place of the one above.</summary>
    public SfxManager.ClipType[] clips = [];

    bool played;

    public void OnContactEntered(Contact contact)
    {
        if (played || contact.Other.Layer != RearWheelDrive.CarLayerValue)
            return;
        played = true;
        SfxManager.Instance?.PlaySound(clips.Length > 0 ? Dice.Pick(clips) : clip);
    }
}
