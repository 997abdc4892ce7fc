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
    public static void LoadResourceFromFile(AssetRequest request, string path)
    {
        request.State = AssetRequestState.Loading;
        switch (request)
        {
            case TextureRequest texture:
                Background.Run(() => ReadPicture(path), picture => Finish(texture, path, picture));
                break;
            case BundleRequest bundle:
                Background.Run(() => AssetBundle.Open(path), opened => Finish(bundle, opened));
                break;
            default:
                request.State = AssetRequestState.Idle;
                Exceptions.Throw(new ArgumentException($"Unsupported AssetRequest type: {request.GetType().Name}."));
                break;
        }
    }

    /// <param name="ended">Called once the download is over, before anything is loaded.</param>
    public static void DownloadResourceFromRemoteAndLoad(AssetRequest request, AssetFileDownloadRequest download, Action? ended = null)
    {
        request.State = AssetRequestState.Downloading;
        request.FileDownloadRequest = download;
        download.StartDownload(
            progress =>
            {
                if (!request.IsDone)
                    request.Progress = progress;
            },
            _ =>
            {
                ended?.Invoke();
                if (!request.IsDone)
                    LoadResourceFromFile(request, download.DestinationPath);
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

    static void Finish(TextureRequest request, string path, Picture? picture)
    {
        if (picture is null)
        {
            request.Fail("Requested texture cannot be loaded. Make sure it is encoded as jpg or png.", AssetsRequestStatusCode.ResourceLoadFailed);
            return;
        }
        Log.InfoFormat("Loaded Texture from path {0}.", path);
        request.LoadedTexture = picture;
        request.Succeed();
    }

    static void Finish(BundleRequest request, AssetBundle? bundle)
    {
        if (bundle is null || !Core.IsReady)
        {
            bundle?.Dispose();   // nobody is left to use it
            request.Fail("Requested asset bundle cannot be loaded. Make sure it has not been loaded already.", AssetsRequestStatusCode.ResourceLoadFailed);
            return;
        }
        request.Bundle = bundle;
        request.Succeed();
    }
}
