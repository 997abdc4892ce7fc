/*
 * Holds the JSON forms of a request for an ad's signature and of its answer. The fields carry the
 * data, with attributes giving the JSON names, while the answer also shows its fields read-only
 * through IAdSignature.
 */
using Talvori.Serialization.Json;

namespace Talvori.CrossPromo.WaterfallSource;

/// <summary>Asks the server to sign for an ad. No store of this platform wants that, so it is never sent.</summary>
public sealed class SignRequest
{
    [SerializeToJsonAs("promoted_app_id")] public string? promotedAppId;
    [SerializeToJsonAs("source_app_id")] public string? sourceAppId;
    [SerializeToJsonAs("ad_unit")] public string? adUnit;
    [SerializeToJsonAs("api_version")] public string apiVersion = "2.1";
    [SerializeToJsonAs("fidelity_type")] public ushort fidelityType;

    public override string ToString() => Json.SerializeToString(this);
}

public sealed class SignResponse : IAdSignature
{
    [SerializeToJsonAs("promoted_app")] public string? promotedApp;
    [SerializeToJsonAs("source_app")] public string? sourceApp;
    public string? nonce;
    public string? signature;
    /// <summary>
    /// A ushort holds 0 to 65535, so a larger campaign number doesn't fit.
    /// </summary>
    [SerializeToJsonAs("campaign_id")] public ushort campaignId;
    public long timestamp;
    public string? adNetworkSourceIdentifier;

    /// <summary>
    /// These properties read the fields at each call and so follow later changes. PromotingAppId
    /// comes from sourceApp, the game that shows the ad.
    /// </summary>
    public string? Signature => signature;
    public string? Nonce => nonce;
    public long Timestamp => timestamp;
    public ushort CampaignId => campaignId;
    public string? PromotedAppId => promotedApp;
    public string? PromotingAppId => sourceApp;

    public override string ToString() => Json.SerializeToString(this);
}
