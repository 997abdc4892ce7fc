using Talvori.Utility;
using Tumble.Objects;
using Tumble.Time;
using Application = Talvori.Engine.Application;

namespace Talvori.Web;

/// <summary>
/// Downloads one address into one file, on another thread. It ends once, with <see cref="Succeded"/> or <see cref="Failed"/>; no part of a
/// file stays after a failure.
/// </summary>
public sealed class FileDownloadRequest
{
    const string CancelledMessage = "Request has been cancelled.";

    /// <summary>What happened in a run without a player, until it is told at a frame that doesn't depend on the machine.</summary>
    readonly Queue<Action> held = new();

    public readonly string fileUrl;
    public readonly string destinationPath;
    public readonly CoreWebClient request = new();

    /// <param name="destinationPath">The full path.</param>
    /// <param name="timeout">Milliseconds without progress; below 1 keeps the usual minute.</param>
    public FileDownloadRequest(string fileUrl, string destinationPath, int timeout = 0)
    {
        this.fileUrl = fileUrl;
        this.destinationPath = destinationPath;
        request.timeout = timeout;
        request.DownloadProgressChanged += Progress;
    }

    public FileDownloadRequest(string fileUrl, string relativeDestination, TargetDirectory targetDirectory, int timeout = 0)
        : this(fileUrl, FileUtility.GetGlobalPathToFile(relativeDestination, targetDirectory), timeout) { }

    /// <summary>The file is named as the last part of the address.</summary>
    public FileDownloadRequest(string fileUrl, TargetDirectory targetDirectory, int timeout = 0)
        : this(fileUrl, WebNames.FileNameOf(fileUrl), targetDirectory, timeout) { }

    public event Action? DownloadProgressChanged;
    public event Action<float>? DownloadProgressChangedTo;
    public event Action? Succeded;
    public event Action? Failed;

    /// <summary>Raised at the end of each request, after it succeeded or failed.</summary>
    public event Action? Executed;

    public static bool DispatchEventsToMainThreadByDefault { get; set; }

    /// <summary>Events are raised on the main thread; else on the thread that does the work.</summary>
    public bool DispatchEventsInMainThread { get; set; } = DispatchEventsToMainThreadByDefault;

    public bool OverwriteIfExists { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float DownloadProgress { get; private set; }

    public bool Completed { get; private set; }
    public string? Error { get; private set; }

    /// <summary>How the download ended or stands: a <see cref="FileDownloaderStatusCode"/>.</summary>
    public int StatusCode { get; private set; }

    public void StartDownload()
    {
        try
        {
            if (!OverwriteIfExists && File.Exists(destinationPath))
            {
                FailRequest($"Destination target file ({destinationPath}) exists. Set OverwriteIfExists to true, if you want to enable file overwrites.",
                    FileDownloaderStatusCode.FileAlreadyExist);
                return;
            }
            Directory.CreateDirectory(Path.GetDirectoryName(destinationPath)!);
            FileDownloadProcessor.CreateRequest(this, TellHeld);
        }
        catch (IOException e) when (IoFailure.IsDiskFull(e))
        {
            Log.ErrorFormat("Can't start download, because disk is full. HResult: {0}, Message: {1} ", e.HResult, e.Message);
            FailRequest("There is no space on the disk.", FileDownloaderStatusCode.NoSpaceOnDisk);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            FailRequest("IOException: " + e.Message, FileDownloaderStatusCode.UnknownError);
        }
    }

    public void CancelDownload() => request.CancelAsync();

    internal void Succeed()
    {
        Completed = true;
        StatusCode = FileDownloaderStatusCode.Success;
        Tell(() => Events.Raise(Succeded));
        Tell(() => Events.Raise(Executed));
    }

    internal void FailAsCancelled() => FailRequest(CancelledMessage, FileDownloaderStatusCode.WebRequestCanceled);

    internal void FailRequest(string message, int code)
    {
        Error = message;
        StatusCode = code == FileDownloaderStatusCode.Success ? FileDownloaderStatusCode.UnknownError : code;
        Completed = true;
        Tell(() => Events.Raise(Failed));
        Tell(() => Events.Raise(Executed));
    }

    void Progress(int percentage)
    {
        float progress = percentage / 100f;
        DownloadProgress = progress;
        Tell(() => Events.Raise(DownloadProgressChanged));
        Tell(() => Events.Raise(DownloadProgressChangedTo, progress));
    }

    void Tell(Action raise)
    {
        if (!DispatchEventsInMainThread)
            raise();
        else if (Application.IsBatchMode && !MainThread.IsCurrent)
            held.Enqueue(raise);
        else
            MainThread.Do(raise);
    }

    void TellHeld()
    {
        while (held.TryDequeue(out var raise))
            raise();
    }
}
