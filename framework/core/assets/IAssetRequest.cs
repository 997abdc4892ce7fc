using Tumble.Content;
using Tumble.Drawing;

namespace Talvori.Assets;

public enum AssetRequestState { Idle = 0, Downloading = 1, Loading = 2 }

/// <summary>A file on its way into memory.</summary>
public interface IAssetRequest
{
    /// <summary>Null if no download was needed.</summary>
    IAssetFileDownloadRequest? FileDownloadRequest { get; }

    AssetRequestState State { get; }
    bool IsDone { get; }
    bool IsSuccessful { get; }
    string? Error { get; }

    /// <summary>How the request ended or stands: an <see cref="AssetsRequestStatusCode"/>.</summary>
    int StatusCode { get; }

    /// <summary>From 0 to 1.</summary>
    float Progress { get; }

    /// <summary>Ends the request at once, if it is downloading.</summary>
    void CancelDownload();
}

public interface ITextureRequest : IAssetRequest
{
    event Action<ITextureRequest>? ProgressUpdated;
    event Action<ITextureRequest>? Finished;

    Picture? LoadedTexture { get; }
}

public interface IBundleRequest : IAssetRequest
{
    event Action<IBundleRequest>? ProgressUpdated;
    event Action<IBundleRequest>? Finished;

    AssetBundle? Bundle { get; }
}

/// <summary>A file on its way into the cache.</summary>
public interface IAssetFileDownloadRequest
{
    bool IsDone { get; }
    bool IsSuccessful { get; }

    /// <summary>How the request ended or stands: an <see cref="AssetsRequestStatusCode"/>.</summary>
    int StatusCode { get; set; }

    string? Error { get; }

    /// <summary>The full path; once it has succeeded, with the ending that fits the content.</summary>
    string DestinationPath { get; }

    /// <summary>Relative to the player's files.</summary>
    string DownloadedFileLocation { get; }

    string FileUrl { get; }

    void StartDownload(Action<float>? progress, Action<IAssetFileDownloadRequest>? succeeded, Action<IAssetFileDownloadRequest>? failed);
    void StartDownload();
    void CancelDownload();
}
