using Tumble.Drawing;
using Tumble.Video;

namespace Hurtle.Services;

/// <summary>One of our games as the others show it.</summary>
public sealed class DisplayAppCrossPromoInfo
{
    /// <summary>A short code, by which statistics know the game. The catalogue has one entry for each.</summary>
    public string AdsetName = "";

    /// <summary>The name of its <see cref="DisplayAppEnumType"/>.</summary>
    public string AppTypeID = "";

    /// <summary>The name by which a store knows the game: the "appId" of its build's settings.</summary>
    public string AppID_GP = "";

    /// <summary>The name by which players know the game.</summary>
    public string AppName = "";

    /// <summary>The game's picture. Without one no other game offers it.</summary>
    public Picture? AppIcon;

    /// <summary>The path of a film that follows the first one.</summary>
    public string endCard = "";

    public DisplayAppInterstitialInfo interstitialInfos = new();
    public DisplayAppRewardVideoInfo rewardVideoInfos = new();

    public string PlatformAppID => AppID_GP;
    public DisplayAppEnumType AppEnumType => DisplayAppTypeIDs.Parse(AppTypeID);

    /// <summary>A game can be withdrawn from afar.</summary>
    public bool IsAvailableInRemoteConfig =>
        DisplayAppController.GetParameter(string.Format(DisplayAppController.CROSSPROMO_REMOTE_AVAILABLE_FORMAT, AppTypeID), true);

    public bool IsIconAvailable => AppTypeID.Length > 0 && EngineObject.Alive(AppIcon) && IsAvailableInRemoteConfig;

    public bool IsInterstitialAvailable => AppTypeID.Length > 0 && (interstitialInfos.IsAvailable || endCard.Length > 0) && IsAvailableInRemoteConfig;

    public bool IsRewardVideoAvailable => AppTypeID.Length > 0 && rewardVideoInfos.IsAvailable && IsAvailableInRemoteConfig;

    public VideoClip? GetEndCardClip() => DisplayAppRewardVideoInfo.Load(endCard);
    public Picture? GetInterstitialSprite() => interstitialInfos.GetRandomSprite();
    public VideoClip? GetRewardVideoClip() => rewardVideoInfos.GetRandomClip();

    public bool IsEqualsAppID(string appID, bool preventAppWhenNONE) => DisplayAppTypeIDs.EqualsAppID(AppTypeID, appID, preventAppWhenNONE);

    /// <summary>Takes whatever the other one has.</summary>
    public void UpdateInfos(DisplayAppCrossPromoInfo newInfo)
    {
        if (newInfo.AppID_GP.Length > 0)
            AppID_GP = newInfo.AppID_GP;
        if (newInfo.AppName.Length > 0)
            AppName = newInfo.AppName;
        if (EngineObject.Alive(newInfo.AppIcon))
            AppIcon = newInfo.AppIcon;
        if (newInfo.endCard.Length > 0)
            endCard = newInfo.endCard;
        if (newInfo.interstitialInfos.IsAvailable)
            interstitialInfos = newInfo.interstitialInfos;
        if (newInfo.rewardVideoInfos.IsAvailable)
            rewardVideoInfos = newInfo.rewardVideoInfos;
    }

    internal DisplayAppCrossPromoInfo Copy() => (DisplayAppCrossPromoInfo)MemberwiseClone();
}
