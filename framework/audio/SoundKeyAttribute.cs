/*
 * Checks content for sound keys that the configuration doesn't have. SoundKeyAttribute marks the
 * fields, and KeysHaveSounds goes through the public fields of an object's components and yields a
 * message for each unknown key. The known keys are read from the configuration file once, when the
 * rule is created.
 */
using System.Reflection;
using Talvori.Audio.Configuration;
using Talvori.Config;
using Tumble.Content;
using Tumble.Objects;

namespace Talvori.Audio;

/// <summary>The component's field holds a key of the configuration's sounds, or several. The content check finds those that name none.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SoundKeyAttribute : Attribute;

sealed class KeysHaveSounds : IContentRule
{
    readonly HashSet<string> known = KnownKeys();

    /// <summary>
    /// A string is a sequence of characters, not of strings, so for a single key the first cast
    /// gives null and the one-entry array is used. Null and empty keys are passed over.
    /// </summary>
    public IEnumerable<string> Ask(SceneObject o) =>
        from component in o.Components
        from field in component.GetType().GetFields()
        where field.IsDefined(typeof(SoundKeyAttribute))
        from key in field.GetValue(component) as IEnumerable<string?> ?? [field.GetValue(component) as string]
        where key is { Length: > 0 } && !known.Contains(key)
        select $"{component.GetType().Name}.{field.Name} is \"{key}\", and config/audio.json has no sound of that key";

    static HashSet<string> KnownKeys()
    {
        var config = ConfigTools.LoadConfigFromFile().GetDeserializedPropertyTree<AudioConfigNode>(AudioConfigNode.ConfigKey);
        return [.. config.soundsData.Select(sound => sound.key), .. config.soundGroupsData.Select(group => group.groupKey)];
    }
}
