/*
 * Turns a key into the list of clips to play. Choose gets the candidates from Find, which takes
 * the members of a group or else the sounds of that key, and then narrows or reorders them by the
 * sequenceOfPlay of the first one. For an empty list AudioService creates no sound.
 */
using Talvori.Audio.Configuration;
using Tumble.Maths;

namespace Talvori.Audio;

/// <summary>Knows what a key of the configuration plays.</summary>
sealed class SoundLibrary(AudioConfigNode config)
{
    /// <summary>The clips of one request, in their order. None, with an error, for a key that names no sound.</summary>
    public List<SoundData> Choose(string key)
    {
        var sounds = Find(key);
        if (sounds.Count <= 1)
            return sounds;
        switch (sounds[0].sequenceOfPlay)
        {
            case SequenceOfPlay.PlayOneRandomSound:
                return [Dice.Pick(sounds)];
            case SequenceOfPlay.PlayOneSound:
                return [TakeTurn(key, sounds)];
            case SequenceOfPlay.PlayAllSoundsRandomlyOneByOne:
                // Find builds a new list each time, so the order in the configuration stays as it
                // is.
                sounds.Shuffle();
                break;
        }
        return sounds;
    }

    List<SoundData> Find(string key)
    {
        if (config.soundGroupsData.Find(group => group.groupKey == key) is { } group)
            return MembersOf(group);
        var sounds = config.soundsData.FindAll(sound => sound.key == key);
        if (sounds.Count == 0)
            ReportMissing(key);
        return sounds;
    }

    List<SoundData> MembersOf(SoundGroupData group)
    {
        var members = new List<SoundData>();
        foreach (string key in group.soundsKeys.keys)
        {
            if (config.soundsData.Find(sound => sound.key == key) is not { } member)
            {
                ReportMissing(key);
                continue;
            }
            // Choose reads the order of play from the first sound, so the group's has to be put on
            // its members.
            member.sequenceOfPlay = group.sequenceOfPlay;
            if (group.overridePlaybackDataForSounds)
                member.soundPlaybackData = group.soundPlaybackData;
            members.Add(member);
        }
        return members;
    }

    static SoundData TakeTurn(string key, List<SoundData> sounds)
    {
        var next = AudioProperties.GetPersistentProperty(key + "_PlayOneSound", 0);
        // With three sounds the turns are 0, 1 and 2; then 3 is stored, which is out of range and
        // becomes 0 again. This also covers a list that has become shorter.
        int turn = next.Value >= 0 && next.Value < sounds.Count ? next.Value : 0;
        next.Value = turn + 1;
        return sounds[turn];
    }

    static void ReportMissing(string key) => Log.ErrorFormat("There is no sound with a key: '{0}' in the Audio Config Node.", key);
}
