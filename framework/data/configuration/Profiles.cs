namespace Talvori.Data;

/// <summary>One of several players on the device, or of several games of one player.</summary>
public interface IProfile
{
    /// <summary>The name that the game uses.</summary>
    string Key { get; }

    /// <summary>The name that the store knows.</summary>
    string UniqueIdentifier { get; }
}

public sealed class ProfileDefinition : IProfile
{
    public string key = "", uniqueIdentifier = "";

    string IProfile.Key => key;
    string IProfile.UniqueIdentifier => uniqueIdentifier;
}

/// <summary>The profiles of the build, in the configuration's order.</summary>
public sealed class Profiles
{
    /// <summary>The profile that is there without a configuration; its data carries no mark.</summary>
    const string FirstProfileUniqueId = "";

    IReadOnlyList<IProfile> profilesDefinitions = [];

    public void Initialize(IReadOnlyList<ProfileDefinition>? configuredProfiles) =>
        profilesDefinitions = configuredProfiles is null or [] ? [new ProfileDefinition { key = "DefaultProfile", uniqueIdentifier = FirstProfileUniqueId }] : configuredProfiles;

    public IReadOnlyList<IProfile> GetProfiles() => profilesDefinitions;
    public List<string> GetProfilesKeys() => [.. profilesDefinitions.Select(profile => profile.Key)];

    public IProfile? GetProfile(string profileKey) => profilesDefinitions.FirstOrDefault(profile => profile.Key == profileKey);
    public IProfile? GetProfileByIdentifier(string profileIdentifier) => profilesDefinitions.FirstOrDefault(profile => profile.UniqueIdentifier == profileIdentifier);
}
