using Talvori.Initialization;

namespace Talvori.Assets;

/// <summary>
/// Brings files that aren't shipped with the game, keeps them, and loads them as pictures or asset bundles: resources that the
/// configuration names, in variants, and temporary ones by their address.
/// </summary>
/// <remarks>
/// Without a variant, a resource's first one counts that <see cref="AddDefaultVariant"/> named. A resource or variant that the
/// configuration doesn't know is an <see cref="ArgumentException"/>. Callbacks come on the main thread.
/// </remarks>
[ServiceIdentifyingType]
[ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/assetsServiceType", DefaultType = "Talvori.Assets.AssetsService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IAssetsService : ICoreService
{
    void AddDefaultVariant(string variantIdentifier);
    IReadOnlyList<string> GetDefaultVariants();

    bool IsDownloadingResource(string resource, string? variant = null);
    IAssetRequest? GetCurrentDownloadRequest(string resource, string? variant = null);
    void CancelDownload(string resource, string? variant = null);
    bool IsResourceUpToDate(string resource, string? variant = null);
    void DeleteCachedResource(string resource, string? variant = null);

    /// <summary>Makes sure that the file is there, without loading it.</summary>
    void DownloadResource(string resource, string? variant = null, Action<float>? progress = null,
        Action<IAssetFileDownloadRequest>? succeeded = null, Action<IAssetFileDownloadRequest>? failed = null);

    /// <summary>Downloads the file at any address. If it is there already, in that version or a higher one, it is handed out at once.</summary>
    void DownloadTemporaryResource(string url, uint version, Action<float>? progress = null,
        Action<IAssetFileDownloadRequest>? succeeded = null, Action<IAssetFileDownloadRequest>? failed = null);

    bool IsTemporaryResourceUpToDate(string url, uint version);
    void DeleteTemporaryResource(string url);

    /// <summary>The full path; null if there is no such file.</summary>
    string? GetCachedTemporaryResourcePath(string url);

    /// <summary>The full path, whether or not there is a file.</summary>
    string GetCachedResourcePath(string resource, string? variant = null);

    ITextureRequest LoadTexture(string resource, string? variant = null, Action<ITextureRequest>? ended = null, Action<ITextureRequest>? progressUpdated = null);
    ITextureRequest LoadTemporaryTexture(string url, uint version, Action<ITextureRequest>? ended = null, Action<ITextureRequest>? progressUpdated = null);

    bool IsBundleUpToDate(string resource, string? variant = null);
    IBundleRequest LoadBundle(string resource, string? variant = null, Action<IBundleRequest>? ended = null, Action<IBundleRequest>? progressUpdated = null);
    IBundleRequest LoadTemporaryBundle(string url, uint version, Action<IBundleRequest>? ended = null, Action<IBundleRequest>? progressUpdated = null);
    void DeleteCachedBundle(string resource, string? variant = null);
    void DownloadBundle(string resource, string? variant = null, Action<float>? progress = null,
        Action<IAssetFileDownloadRequest>? succeeded = null, Action<IAssetFileDownloadRequest>? failed = null);
}
