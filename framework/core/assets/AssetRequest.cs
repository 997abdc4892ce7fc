/*
 * Tracks one load or download of an asset from its start to its single end, and tells listeners
 * about it. Succeed and Fail are the two ways out; both go through End, and whichever comes second
 * finds IsDone set and does nothing. The base class only offers empty hooks, which TextureRequest
 * and BundleRequest turn into typed events, so the loaded picture or bundle must be stored on the
 * request before Succeed is called.
 */
using Tumble.Content;
using Tumble.Drawing;
using Tumble.Objects;

namespace Talvori.Assets;

/// <summary>Ends once: loaded, failed or cancelled.</summary>
public class AssetRequest : IAssetRequest
{
    public IAssetFileDownloadRequest? FileDownloadRequest { get; internal set; }
    public AssetRequestState State { get; internal set; }
    public bool IsDone { get; private set; }
    public bool IsSuccessful { get; private set; }
    public string? Error { get; internal set; }
    public int StatusCode { get; internal set; }

    public float Progress
    {
        get;
        internal set
        {
            field = value;
            OnProgressUpdated();
        }
    }

    public void CancelDownload()
    {
        if (State != AssetRequestState.Downloading)
        {
            Log.Warning("Cannot cancel request which is currently not downloading file.");
            return;
        }
        // The request ends before it leaves the download, so a success or failure that still
        // arrives finds IsDone set and changes neither error nor code.
        Fail("Client closed the request.", AssetsRequestStatusCode.ClientClosedRequest);
        (FileDownloadRequest as AssetFileDownloadRequest)?.Leave();
    }

    internal void Succeed()
    {
        if (IsDone)
            return;   // cancelled in the last moment
        StatusCode = AssetsRequestStatusCode.Success;
        Log.Info("Asset request has been completed.");
        End(isSuccessful: true);
    }

    internal void Fail(string? error, int statusCode)
    {
        if (IsDone)
            return;
        // Without a text the given code is dropped too: Fail("", 500) ends with the general text
        // and code 1.
        bool isKnown = !string.IsNullOrEmpty(error);
        Error = isKnown ? error : "Unknown texture request error.";
        StatusCode = isKnown ? statusCode : AssetsRequestStatusCode.UnknownError;
        if (isKnown)
            Log.InfoFormat("Asset request finished with an error: \"{0}\".", error);
        else
            Log.Info("Asset request finished with an unknown error.");
        End(isSuccessful: false);
    }

    protected virtual void OnProgressUpdated() { }
    protected virtual void OnFinished() { }

    void End(bool isSuccessful)
    {
        // Set before Progress, as that assignment already runs listeners.
        IsSuccessful = isSuccessful;
        Progress = 1;
        IsDone = true;
        State = AssetRequestState.Idle;
        OnFinished();
    }
}

public sealed class TextureRequest : AssetRequest, ITextureRequest
{
    public event Action<ITextureRequest>? ProgressUpdated;
    public event Action<ITextureRequest>? Finished;

    public Picture? LoadedTexture { get; internal set; }

    protected override void OnProgressUpdated() => Events.Raise(ProgressUpdated, this);
    protected override void OnFinished() => Events.Raise(Finished, this);
}

public sealed class BundleRequest : AssetRequest, IBundleRequest
{
    public event Action<IBundleRequest>? ProgressUpdated;
    public event Action<IBundleRequest>? Finished;

    public AssetBundle? Bundle { get; internal set; }

    protected override void OnProgressUpdated() => Events.Raise(ProgressUpdated, this);
    protected override void OnFinished() => Events.Raise(Finished, this);
}
