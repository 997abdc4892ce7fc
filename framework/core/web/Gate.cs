/*
 * Builds the handler that opens connections to machines outside the process, and decides for each
 * new connection whether it may be made. Open sets the handler up and hands it Connect, which the
 * handler calls when it needs a fresh connection. Connect checks the request's scheme, looks the
 * host up and lets IsPublic judge the addresses found. A refusal is thrown as RefusedException
 * before a socket exists.
 */
using System.Net;
using System.Net.Sockets;

namespace Talvori.Web;

/// <summary>
/// Connections to real servers. What a server sends holds addresses too, of pictures, clicks and redirects: they must not lead into the
/// player's own network.
/// </summary>
static class Gate
{
    const int MostRedirects = 5;

    public static SocketsHttpHandler Open(bool followsRedirects) => new()
    {
        AllowAutoRedirect = followsRedirects,
        UseCookies = false,
        UseProxy = false,   // it would look names up itself, and could reach what is refused here
        MaxAutomaticRedirections = MostRedirects,
        AutomaticDecompression = DecompressionMethods.GZip | DecompressionMethods.Deflate,
        ConnectCallback = Connect,
    };

    static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken token)
    {
        var (host, port) = (context.DnsEndPoint.Host, context.DnsEndPoint.Port);
        bool isTrusted = Internet.IsConfigured(host, port);
        if (!Internet.IsWeb(context.InitialRequestMessage.RequestUri!))
            throw new RefusedException($"{host} isn't asked without encryption");
        var addresses = await Dns.GetHostAddressesAsync(host, token);
        // One private address among several refuses the host. A server that the configuration
        // names skips this test.
        if (!isTrusted && !addresses.All(IsPublic))
            throw new RefusedException($"{host} lies in a private network");
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            // Takes the addresses checked above, not the name: a second lookup could give others.
            await socket.ConnectAsync(addresses, port, token);
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    internal static bool IsPublic(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6)
            address = address.MapToIPv4();
        if (address.AddressFamily == AddressFamily.InterNetworkV6)
            return !(IPAddress.IsLoopback(address) || address.Equals(IPAddress.IPv6Any) || address.IsIPv6LinkLocal || address.IsIPv6SiteLocal
                || address.IsIPv6UniqueLocal || address.IsIPv6Multicast);
        return address.GetAddressBytes() is not
            ([0 or 10 or 127 or >= 224, ..] or [100, >= 64 and < 128, ..] or [169, 254, ..] or [172, >= 16 and < 32, ..] or [192, 168, ..]);
    }
}
