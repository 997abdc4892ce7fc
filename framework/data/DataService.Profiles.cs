/*
 * Looks profiles up, switches between them, and reads or clears what they stored. A switch only
 * writes the chosen identifier to the internal container; Initialize reads it at the next start
 * and gives it to the other containers. SwitchProfile can bring that start about itself through
 * RestartFramework.
 */
namespace Talvori.Data;

// One of several players, or of several games of one player, at a time.
public sealed partial class DataService
{
    public IReadOnlyList<string> GetProfilesKeys() => profiles.GetProfilesKeys();
    public IProfile? GetProfile(string profileKey) => profiles.GetProfile(profileKey);
    public IReadOnlyList<IProfile> GetProfiles() => profiles.GetProfiles();

    /// <summary>
    /// Returns nothing to wait for: the caller goes on at the first await, while saving and a
    /// restart may still be running.
    /// </summary>
    public async void SwitchProfile(string profileKey)
    {
        if (Core.IsDeinitializing)
        {
            // Core.Data is read when the callback runs, so the call reaches the service that is
            // there by then.
            Core.WhenReady(() => Core.Data?.SwitchProfile(profileKey));   // this service can't store the choice any more
            return;
        }
        if (profileKey == CurrentProfileKey)
        {
            Log.WarningFormat("Profile already set to '{0}'", profileKey);
            return;
        }
        if (FindProfile(profileKey) is not { } profile)
            return;
        // Stores the identifier, not the key; CurrentProfileKey translates it back.
        CurrentProfile.Value = profile.UniqueIdentifier;
        await dataSaveController.SaveProperty(CurrentProfileIdentifierPropertyKey, isImmediate: false);
        // Without this setting the containers keep the profile they were initialized with until
        // the next start.
        if (dataConfigNode is { reinitializeCoreOnProfileSwitch: true })
            await RestartFramework();
    }

    public async Task<(bool Success, IProfileState State)> GetProfileState(string profileKey, string? containerKey = null)
    {
        if (FindProfile(profileKey) is not { } profile)
            return (false, new ProfileState(profileKey, IsEmpty: containerKey is not null));
        // Without a container key the state covers the profile as a whole, else that container's
        // part.
        return containerKey is null ? await dataContainerControllers.GetProfileState(profile) : await dataContainerControllers.GetProfileState(profile, containerKey);
    }

    public async Task<(bool Success, IReadOnlyList<IProfileState> States)> GetProfilesStates()
    {
        var states = new List<IProfileState>();
        foreach (var profile in profiles.GetProfiles())
        {
            var (success, state) = await dataContainerControllers.GetProfileState(profile);
            // One failure discards the states gathered so far, so a caller never gets a partial
            // list.
            if (!success)
                return (false, []);
            states.Add(state);
        }
        return (true, states);
    }

    public async Task<bool> ClearProfileData(string profileKey, string? containerKey = null) =>
        FindProfile(profileKey) is { } profile
        && (containerKey is null ? await dataContainerControllers.ClearProfileData(profile) : await dataContainerControllers.ClearProfileData(profile, containerKey));

    /// <summary>Starts all services anew, this one included. If a start or stop is under way, it comes after that.</summary>
    internal static Task<bool> RestartFramework()
    {
        var restarted = new TaskCompletionSource<bool>();
        // Each step starts in the callback of the one before; the task ends with the result of
        // Initialize.
        Core.WhenReady(() => Core.Deinitialize(() => Core.Initialize(restarted.SetResult)));
        return restarted.Task;
    }

    IProfile? FindProfile(string profileKey)
    {
        var profile = profiles.GetProfile(profileKey);
        // Warns here, so callers just stop on null.
        if (profile is null)
            Log.WarningFormat("Profile does not exist '{0}'", profileKey);
        return profile;
    }
}
