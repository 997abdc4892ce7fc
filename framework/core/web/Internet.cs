using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;

namespace Talvori.Web;

/// <summary>
/// The only road to other machines. A build whose configuration names no address has none: whatever is asked for then fails at once, and
/// nothing leaves the machine.
/// </summary>
public static class Internet
{
    const int LongestAddress = 4000;

    static readonly ConcurrentDictionary<string, Uri> configured = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Everything fails as if the cable were unplugged, also what is answered inside the process.</summary>
    public static bool IsOffline { get; set; }

    /// <summary>Nothing outside the process can be reached, only what is answered inside it: no run without a player talks to anybody.</summary>
    public static bool IsClosed { get; set; }

    /// <summary>Whether the build's configuration names a server, so that something may leave the machine.</summary>
    public static bool HasAddress => !configured.IsEmpty;

    /// <summary>For requests of any kind. Give each a limit in time and in length: it has none by itself.</summary>
    public static HttpClient Client => Road.Client;

    /// <summary>A client that follows no redirect: for those who want to know where an address leads.</summary>
    public static HttpClient ClientWithoutRedirects => Road.ClientWithoutRedirects;

    /// <summary>Lets a part of the program answer for a host, such as "house.invalid"; the last one for a name counts.</summary>
    public static void Serve(string host, HttpMessageHandler answers) => Road.Insiders[host] = new HttpMessageInvoker(answers);

    /// <summary>
    /// Opens the road, for an address that the build's configuration names. That server may speak plain HTTP and stand in the player's own
    /// network; all others may not. An empty address changes nothing.
    /// </summary>
    public static void Configure(string address)
    {
        if (address.Length == 0)
            return;
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https")
        {
            if (!Road.Insiders.ContainsKey(uri.Host))
                configured[Place(uri.IdnHost, uri.Port)] = uri;
        }
        else
            Log.WarningFormat("The configuration names the server \"{0}\", which is no address", address);
    }

    /// <summary>
    /// Reads an address that somebody else has written: a server, a remote value, a page. Whoever opens or asks it, it leads to the web, and never
    /// to a file, a share or another program.
    /// </summary>
    public static bool TryRead(string? text, [NotNullWhen(true)] out Uri? address)
    {
        if (Uri.TryCreate(text, UriKind.Absolute, out address) && text.Length <= LongestAddress && IsWeb(address))
            return true;
        Log.WarningFormat("\"{0}\" is no secure address of the web, and isn't opened", text is { Length: > 200 } ? text[..200] + "..." : text);
        return false;
    }

    /// <summary>Encrypted, or a server that the configuration names.</summary>
    internal static bool IsWeb(Uri address) => address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && IsConfigured(address.IdnHost, address.Port);

    /// <summary>Whether a request failed since its address may not be asked: it would fail again.</summary>
    public static bool IsRefused(HttpRequestException failure) => failure is RefusedException || failure.InnerException is RefusedException;

    internal static bool IsConfigured(string host, int port) => configured.ContainsKey(Place(host, port));

    internal static void Reset()
    {
        Road.Insiders.Clear();
        configured.Clear();
        IsOffline = IsClosed = false;
    }

    static string Place(string host, int port) => $"{host}:{port}";
}
