using Talvori.Utility;
using Tumble.Content;
using Tumble.Drawing;
using Tumble.Time;

namespace Talvori.Assets;

/// <summary>Turns files into pictures and asset bundles, on another thread.</summary>
static class AssetsResourcesLoader
{
    /// <summary>Pixels a side that a picture from elsewhere may have.</summary>
    const int LargestSide = 2048;

    /// <param name="path">The full one.</param>
    /// <param name="cached">Its place in the cache, if it came from afar: what can't be loaded must not lie there for the next time.</param>
    public static void LoadResourceFromFile(AssetRequest request, string path, string? cached = null)
    {
        request.State = AssetRequestState.Loading;
        switch (request)
        {
            case TextureRequest texture:
                Background.Run(() => ReadPicture(path), picture => Finish(texture, path, cached, picture));
                break;
            case BundleRequest bundle:
                Background.Run(() => AssetBundle.Open(path), opened => Finish(bundle, cached, opened));
                break;
            default:
                request.State = AssetRequestState.Idle;
                Exceptions.Throw(new ArgumentException($"Unsupported AssetRequest type: {request.GetType().Name}."));
                break;
        }
    }

    /// <param name="path">Its place in the cache.</param>
    /// <param name="ended">Called once the download is over, before anything is loaded.</param>
    public static void DownloadResourceFromRemoteAndLoad(AssetRequest request, AssetFileDownloadRequest download, string path, Action? ended = null)
    {
        request.State = AssetRequestState.Downloading;
        request.FileDownloadRequest = download;
        download.StartOrJoin(
            progress =>
            {
                if (!request.IsDone)
                    request.Progress = progress;
            },
            _ =>
            {
                ended?.Invoke();
                if (!request.IsDone)
                    LoadResourceFromFile(request, download.DestinationPath, path);
            },
            _ =>
            {
                ended?.Invoke();
                request.Fail(download.Error, download.StatusCode);
            });
    }

    static Picture? ReadPicture(string path)
    {
        if (FileUtility.ReadBinaryFile(path, TargetDirectory.Global) is { } file)
            return Picture.ReadForeign(Path.GetFileNameWithoutExtension(path), file, LargestSide);
        Log.WarningFormat("Resource \"{0}\" is read as null, please check if file exist.", path);
        return null;
    }

    static void Finish(TextureRequest request, string path, string? cached, Picture? picture)
    {
        if (picture is null)
        {
            Forget(cached);
            request.Fail("Requested texture cannot be loaded. Make sure it is encoded as jpg or png.", AssetsRequestStatusCode.ResourceLoadFailed);
            return;
        }
        Log.InfoFormat("Loaded Texture from path {0}.", path);
        request.LoadedTexture = picture;
        request.Succeed();
    }

    static void Finish(BundleRequest request, string? cached, AssetBundle? bundle)
    {
        if (bundle is null)
            Forget(cached);
        if (bundle is null || !Core.IsReady)
        {
            bundle?.Dispose();   // nobody is left to use it
            request.Fail("Requested asset bundle cannot be loaded. Make sure it has not been loaded already.", AssetsRequestStatusCode.ResourceLoadFailed);
            return;
        }
        request.Bundle = bundle;
        request.Succeed();
    }

    static void Forget(string? cached)
    {
        if (cached is not null)
            Cache.DeleteFile(cached);
    }
}
