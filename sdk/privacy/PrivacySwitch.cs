using Talvori.Sdks;

namespace Talvori.Privacy;

/// <summary>What the player can allow with one switch.</summary>
/// <param name="Key">Of its name, among the texts.</param>
/// <param name="ServiceIdentifiers">The outside services that it means.</param>
/// <param name="Slots">Who would receive something.</param>
public sealed record PrivacySwitch(string Key, string[] ServiceIdentifiers, Func<object[]> Slots)
{
    public static IReadOnlyList<PrivacySwitch> All { get; } =
    [
        new("statistics", [ServiceIdentifiersOf.Analytics], static () => [Outside.Analytics, Outside.Crash, Outside.InAppMessages]),
        new("social_network", [ServiceIdentifiersOf.SocialNetwork], static () => [Outside.Social]),
        new("personal_ads", [ServiceIdentifiersOf.Mediation, ServiceIdentifiersOf.AudienceNetwork, PrivacyChoices.AdvertisingIdentifier],
            static () => [Outside.Mediation, Outside.Attribution]),
    ];

    /// <summary>Whether the player has anything to choose. False while nobody is there who could be told anything.</summary>
    public bool IsNeeded => Slots().Any(static slot => slot is not IStandIn);
}

/// <summary>The names by which consent platforms know outside services.</summary>
public static class ServiceIdentifiersOf
{
    public const string Analytics = "42vRvlulK96R-F";
    public const string SocialNetwork = "ocv9HNX_g";
    public const string Mediation = "9dchbL797";
    public const string AudienceNetwork = "ax0Nljnj2szF_r";
}
