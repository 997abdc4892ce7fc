/*
 * Accepts connections on a free loopback port and lets a delegate write the raw answer, so a test
 * decides each byte, or sends none at all. The constructor starts an accept loop that nobody
 * awaits, and each client gets a task of its own there. That task reads the request, queues it in
 * Requests and then calls the delegate, so a test that has its answer can already look the request
 * up. Dispose cancels the one token that the loop, the reads and the delegates share.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Talvori.Tests.Web;

/// <summary>A server in this process that answers as badly as a test wants, byte by byte.</summary>
public sealed class TestServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free port, so servers don't collide; Address reads the
    /// chosen one back.
    /// </summary>
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly CancellationTokenSource end = new();

    /// <param name="answer">Gets the request's first line and the connection, which closes afterwards.</param>
    public TestServer(Func<string, Stream, CancellationToken, Task> answer)
    {
        listener.Start();
        _ = Serve(answer);
    }

    /// <summary>The same answer for all.</summary>
    public TestServer(string answer) : this((_, stream, token) => stream.WriteAsync(Encoding.Latin1.GetBytes(answer), token).AsTask()) { }

    public string Address => $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/";

    /// <summary>Heads and bodies, as they came.</summary>
    public ConcurrentQueue<string> Requests { get; } = new();

    /// <summary>
    /// Content-Length counts characters, which equals the bytes sent because answers go out as
    /// Latin1, one byte for each character.
    /// </summary>
    public static string Answer(string body, string type = "text/plain", string status = "200 OK") =>
        $"HTTP/1.1 {status}\r\nContent-Type: {type}\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n{body}";

    public static string Answer(byte[] body, string type) => Answer(Encoding.Latin1.GetString(body), type);

    public void Dispose()
    {
        end.Cancel();
        listener.Stop();
    }

    async Task Serve(Func<string, Stream, CancellationToken, Task> answer)
    {
        while (!end.IsCancellationRequested)
        {
            var client = await listener.AcceptTcpClientAsync(end.Token).ConfigureAwait(false);
            _ = Task.Run(async () =>
            {
                using (client)
                {
                    byte[] buffer = new byte[10_000];
                    int length = await client.GetStream().ReadAsync(buffer, end.Token);
                    string request = Encoding.Latin1.GetString(buffer, 0, length);
                    Requests.Enqueue(request);
                    // Cutting at the first '\r' leaves the request line alone, such as "GET /ask
                    // HTTP/1.1".
                    await answer(request.Split('\r')[0], client.GetStream(), end.Token);
                }
            });
        }
    }
}
