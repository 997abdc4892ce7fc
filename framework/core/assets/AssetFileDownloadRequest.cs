using Talvori.Utility;
using Talvori.Web;
using Tumble.Objects;

namespace Talvori.Assets;

/// <summary>Downloads one address into the cache, and describes it there. Nothing stays of a failure.</summary>
public sealed class AssetFileDownloadRequest : IAssetFileDownloadRequest
{
    readonly FileDownloadRequest fileDownloadRequest;
    readonly uint version;
    bool downloadStarted;
    int waiting;
    Action<IAssetFileDownloadRequest>? succeeded, failed;

    /// <param name="relativeSavePath">In the cache, without an ending.</param>
    /// <param name="maximumLength">In bytes.</param>
    public AssetFileDownloadRequest(string url, string relativeSavePath, uint version, int timeout, long maximumLength)
    {
        RelativeSavePath = DownloadedFileLocation = relativeSavePath;
        this.version = version;
        fileDownloadRequest = new FileDownloadRequest(url, relativeSavePath, TargetDirectory.PersistentDataPath, timeout)
        {
            DispatchEventsInMainThread = true,
            OverwriteIfExists = true,
        };
        fileDownloadRequest.request.maximumLength = maximumLength;
        fileDownloadRequest.Succeded += OnSucceeded;
        fileDownloadRequest.Failed += () => OnFailed(AssetsRequestStatusCode.AnalyzeFileDownloaderStatusCode(fileDownloadRequest.StatusCode));
    }

    /// <summary>In the cache, without an ending.</summary>
    internal string RelativeSavePath { get; }

    /// <summary>Cancelled, though it may take a moment to end.</summary>
    internal bool IsCancelled { get; private set; }

    /// <summary>A cancelled download of the same file: this one begins once that has let go of it.</summary>
    internal AssetFileDownloadRequest? Before { get; init; }

    public bool IsDone { get; private set; }
    public bool IsSuccessful { get; private set; }
    public int StatusCode { get; set; }
    public string? Error => fileDownloadRequest.Error;
    public string DestinationPath => FileUtility.GetGlobalPathToFile(DownloadedFileLocation, TargetDirectory.PersistentDataPath);
    public string DownloadedFileLocation { get; private set; }
    public string FileUrl => fileDownloadRequest.fileUrl;

    public void StartDownload() => StartDownload(null, null, null);

    public void StartDownload(Action<float>? progress, Action<IAssetFileDownloadRequest>? succeeded, Action<IAssetFileDownloadRequest>? failed)
    {
        if (IsDone || downloadStarted)
        {
            Log.Error(IsDone ? "The download process has already been finalized." : "The download process has already been started");
            return;
        }
        StartOrJoin(progress, succeeded, failed);
    }

    /// <summary>One that runs already tells one more caller how it goes: two downloads into one file would spoil each other.</summary>
    internal void StartOrJoin(Action<float>? progress, Action<IAssetFileDownloadRequest>? succeeded, Action<IAssetFileDownloadRequest>? failed)
    {
        fileDownloadRequest.DownloadProgressChangedTo += progress;
        this.succeeded += succeeded;
        this.failed += failed;
        waiting++;
        if (downloadStarted)
            return;
        downloadStarted = true;
        if (Before is { IsDone: false })
            Before.StartOrJoin(null, _ => Begin(), _ => Begin());
        else
            Begin();
    }

    public void CancelDownload()
    {
        IsCancelled = true;
        fileDownloadRequest.CancelDownload();
    }

    /// <summary>One of those who wait doesn't any more; the others still get the file.</summary>
    internal void Leave()
    {
        if (--waiting == 0)
            CancelDownload();
    }

    void Begin()
    {
        Cache.DeleteFile(RelativeSavePath, removeEmptyParents: false);   // an older file may have another ending
        fileDownloadRequest.StartDownload();
    }

    void OnSucceeded()
    {
        string contentType = fileDownloadRequest.request.ContentType;
        string extension = AssetMetadata.ExtensionFor(contentType);
        try
        {
            Cache.CreateFileMeta(RelativeSavePath, version, contentType, extension);
            if (extension.Length > 0)
                FileUtility.MoveFile(RelativeSavePath, RelativeSavePath + extension, TargetDirectory.PersistentDataPath);
        }
        catch (InvalidOperationException)   // somebody was quicker than we
        {
        }
        if (Cache.GetFile(RelativeSavePath) is not { } file)
        {
            Log.ErrorFormat("Could not create meta file for asset '{0}' in version '{1}'. The file might be corrupted.", RelativeSavePath, version);
            OnFailed(AssetsRequestStatusCode.ResourceSaveFailed);
            return;
        }
        DownloadedFileLocation = file;
        Finish(AssetsRequestStatusCode.Success);
        Events.Raise(succeeded, this);
    }

    void OnFailed(int statusCode)
    {
        Cache.DeleteFile(RelativeSavePath);
        Finish(statusCode);
        Events.Raise(failed, this);
    }

    void Finish(int statusCode)
    {
        IsDone = true;
        IsSuccessful = statusCode == AssetsRequestStatusCode.Success;
        StatusCode = statusCode;
    }
}

/// <summary>Stands for a download that wasn't needed, or couldn't be.</summary>
public class EndedAssetFileDownloadRequest(string url, string relativePath, bool isSuccessful) : IAssetFileDownloadRequest
{
    public bool IsDone => true;
    public bool IsSuccessful => isSuccessful;
    public int StatusCode { get; set; }
    public virtual string? Error => null;
    public string DestinationPath => relativePath.Length == 0 ? "" : FileUtility.GetGlobalPathToFile(relativePath, TargetDirectory.PersistentDataPath);
    public string DownloadedFileLocation => relativePath;
    public string FileUrl => url;

    public void StartDownload(Action<float>? progress, Action<IAssetFileDownloadRequest>? succeeded, Action<IAssetFileDownloadRequest>? failed) { }
    public void StartDownload() { }
    public void CancelDownload() { }
}

/// <summary>The address made no sense.</summary>
public sealed class FailedProcessingAssetFileDownloadRequest(string url) : EndedAssetFileDownloadRequest(url, "", isSuccessful: false)
{
    public override string Error => "Request failed during processing.";
}
