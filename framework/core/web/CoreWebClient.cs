using Talvori.Utility;
using Tumble.Storage;

namespace Talvori.Web;

/// <summary>Brings one address into one file. It ends in any case, whatever the server does.</summary>
public sealed class CoreWebClient
{
    const int DefaultTimeout = 60_000;   // ms
    const int NoAnswer = 400;

    /// <summary>How many time-outs a whole transfer may last: a server that sends a byte now and then is never idle.</summary>
    const int LongestTransfer = 10;

    readonly CancellationTokenSource cancellation = new();

    public HttpResponseMessage? response;
    public HttpRequestException? webException;

    /// <summary>How much a server may send, in bytes, unpacked.</summary>
    public long maximumLength = 200_000_000;

    /// <summary>A whole percentage, each time it changes.</summary>
    public event Action<int>? DownloadProgressChanged;

    /// <summary>Milliseconds in which nothing arrives. A value below 1 is ignored.</summary>
    public int timeout
    {
        get;
        set => field = value < 1 ? field : value;
    } = DefaultTimeout;

    /// <summary>The HTTP status of the answer, or of the failure; 400 if there was none.</summary>
    public int StatusCode => (int?)(response?.StatusCode ?? webException?.StatusCode) ?? NoAnswer;

    /// <summary>The answer's content type as the server wrote it, parameters and all.</summary>
    public string ContentType => response?.Content.Headers.NonValidated.TryGetValues("Content-Type", out var values) == true ? values.ToString() : "";

    /// <exception cref="HttpRequestException">The server can't be had, refuses, breaks off or sends too much.</exception>
    /// <exception cref="TimeoutException">Nothing arrived for the time-out, or the whole took too long.</exception>
    /// <exception cref="OperationCanceledException">After <see cref="CancelAsync"/>.</exception>
    /// <exception cref="IOException">The file can't be written.</exception>
    public async Task DownloadFile(string address, string path)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(cancellation.Token);
        try
        {
            patience.CancelAfter(timeout);
            response = await Internet.Client.GetAsync(address, HttpCompletionOption.ResponseHeadersRead, patience.Token).ConfigureAwait(false);
            response.EnsureSuccessStatusCode();
            await Save(response.Content, path, patience).ConfigureAwait(false);
        }
        catch (HttpRequestException e)
        {
            webException = e;
            throw;
        }
        catch (OperationCanceledException) when (!cancellation.IsCancellationRequested)
        {
            throw new TimeoutException();
        }
        finally
        {
            response?.Dispose();   // its headers can still be read
        }
    }

    public void CancelAsync() => cancellation.Cancel();

    async Task Save(HttpContent content, string path, CancellationTokenSource patience)
    {
        RefuseBeyondMaximum(content.Headers.ContentLength ?? 0);
        bool isWhole = false;
        try
        {
            using var body = await content.ReadAsStreamAsync(patience.Token).ConfigureAwait(false);
            using var file = Create(path);
            await Copy(body, file, content.Headers.ContentLength ?? 0, patience).ConfigureAwait(false);
            isWhole = true;
        }
        finally
        {
            if (!isWhole)
                File.Delete(path);
        }
    }

    /// <summary>Its folder may have been removed since the download began: it was empty.</summary>
    static FileStream Create(string path)
    {
        lock (FileUtility.EmptyFolders)
            return new FileStream(Folders.Ready(path), FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
    }

    async Task Copy(Stream body, FileStream file, long length, CancellationTokenSource patience)
    {
        byte[] buffer = new byte[1 << 16];
        long end = Environment.TickCount64 + (long)timeout * LongestTransfer;
        long received = 0;
        int percentage = 0;
        while (await Read(body, buffer, patience.Token).ConfigureAwait(false) is > 0 and int count)
        {
            patience.CancelAfter((int)Math.Clamp(end - Environment.TickCount64, 0, timeout));
            RefuseBeyondMaximum(received += count);
            file.Write(buffer, 0, count);
            if (length > 0 && (int)(received * 100 / length) is var now && now != percentage)
                DownloadProgressChanged?.Invoke(percentage = now);
        }
        if (percentage < 100)
            DownloadProgressChanged?.Invoke(100);
    }

    /// <summary>A connection that breaks isn't the disk's fault, though both fail as I/O.</summary>
    static async Task<int> Read(Stream body, byte[] buffer, CancellationToken token)
    {
        try
        {
            return await body.ReadAsync(buffer, token).ConfigureAwait(false);
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            throw new HttpRequestException(HttpRequestError.ResponseEnded, "The server broke off.", e);
        }
    }

    void RefuseBeyondMaximum(long length)
    {
        if (length > maximumLength)
            throw new HttpRequestException(HttpRequestError.ConfigurationLimitExceeded, $"The server sends more than {maximumLength} bytes.");
    }
}
