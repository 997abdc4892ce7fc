using Hurtle.Audio;

namespace Hurtle.Levels;

/// <summary>Sounds that a level's author chooses.</summary>
static class LevelSounds
{
    /// <summary>Plays one of these sounds, chosen at random.</summary>
    /// <param name="pitches">Between which its pitch is drawn.</param>
    public static void PlayOneOf(SfxManager.ClipType[] clips, Vector2 pitches)
    {
        if (clips.Length > 0)
            SfxManager.Instance?.PlaySound(Dice.Pick(clips), pitch: Dice.Real(pitches.X, pitches.Y));
    }
}
