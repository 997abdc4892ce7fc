/*
 * Carries out a FileDownloadRequest and reports the outcome back to it. Execute holds a pool
 * thread until the file is written, then calls Succeed; an exception goes to Fail, which picks
 * message and status code by its type. The callback given to CreateRequest ignores the result, so
 * it serves success and failure alike.
 */
using Talvori.Utility;
using Tumble.Time;

namespace Talvori.Web;

/// <summary>Does the work of a download on a thread of the pool.</summary>
static class FileDownloadProcessor
{
    /// <param name="ended">Called on the main thread, in runs without a player at a frame that doesn't depend on the machine.</param>
    public static void CreateRequest(FileDownloadRequest download, Action ended) =>
        Background.Run(() => Execute(download), _ => ended());

    static bool Execute(FileDownloadRequest download)
    {
        try
        {
            // GetResult rethrows the exception itself, not wrapped in an AggregateException, and
            // the switch in Fail depends on that type.
            download.request.DownloadFile(download.fileUrl, download.destinationPath).GetAwaiter().GetResult();
            download.Succeed();
            return true;
        }
        catch (Exception e)
        {
            Fail(download, e);
            return false;
        }
    }

    static void Fail(FileDownloadRequest download, Exception failure)
    {
        switch (failure)
        {
            case TimeoutException:
                download.FailRequest("Request timed out.", FileDownloaderStatusCode.Timeout);
                break;
            // CoreWebClient turns its own time-outs into TimeoutException, so what arrives here
            // from it follows CancelDownload.
            case OperationCanceledException:
                download.FailAsCancelled();
                break;
            // Must stand before the general IOException case, which would otherwise take a full
            // disk too.
            case IOException when IoFailure.IsDiskFull(failure):
                Log.Error("Can't start download, because disk is full");
                download.FailRequest("There is no space on the disk to download the file", FileDownloaderStatusCode.NoSpaceOnDisk);
                break;
            case IOException:
                download.FailRequest($"Unhandled IO exception during file download.\n{failure} ", FileDownloaderStatusCode.FileSaveFailed);
                break;
            case HttpRequestException:
                string inner = failure.InnerException is { } cause ? " InnerException: " + cause.Message : "";
                // The client's status is the answer's or the failure's, and 400 if there was
                // neither, as when no connection came about.
                download.FailRequest(failure.Message + inner, FileDownloaderStatusCode.AnalyzeHttpStatusCode(download.request.StatusCode));
                break;
            default:
                download.FailRequest($"Unhandled exception during file download.\n{failure} ", FileDownloaderStatusCode.FileSaveFailed);
                break;
        }
    }
}
