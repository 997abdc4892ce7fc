using Tumble.Drawing;
using Tumble.UI;

namespace Utils.Screenshot;

/// <summary>Takes a picture of something that is put up for it, and saves it among the player's files as "screenshot.png".</summary>
public sealed class ScreenshotController : SceneSingleton<ScreenshotController>
{
    const string FileName = "screenshot.png";

    /// <summary>What is put up for the picture: it is there only while that is taken.</summary>
    public SceneObject screenshotContent = null!;

    /// <summary>Ways in which the thing is turned, of which one is drawn for each picture: pitch, yaw and roll.</summary>
    public List<Vector3> screenshotContentRotations = [];

    public Camera screenshotCamera = null!;
    public int width = 1024, height = 1024;

    /// <summary>Comes once the picture is saved, with the picture on it and the path of its file.</summary>
    public SceneObject? print;
    public Image? printPicture;
    public UiText? printPlace;

    Transform? targetTrans;
    Picture? last;
    bool isTakingScreenshot, shouldSaveScreenshot;

    public static string FilePath => Path.Combine(Folders.Data, FileName);

    protected override void OnFirstFrame() => screenshotContent.SetActive(false);

    /// <summary>Where the next picture is taken.</summary>
    public void SetCameraTarget(Transform target) => targetTrans = target;

    /// <param name="taken">Gets nothing while another picture is being taken, and without a window.</param>
    public void TakeScreenshot(Action<Picture?>? taken)
    {
        if (isTakingScreenshot)
            taken?.Invoke(null);
        else
            Run(Take(taken));
    }

    IEnumerator Take(Action<Picture?>? taken)
    {
        isTakingScreenshot = shouldSaveScreenshot = true;
        if (Alive(targetTrans))
            screenshotContent.Transform.Position = targetTrans.Position;
        if (screenshotContentRotations.Count > 0)
            screenshotContent.Transform.LocalEuler = Dice.Pick(screenshotContentRotations);
        screenshotContent.SetActive(true);
        yield return Wait.EndOfFrame;
        last = Camera.Photographer(screenshotCamera, width, height);
        screenshotContent.SetActive(false);
        isTakingScreenshot = false;
        taken?.Invoke(last);
    }

    /// <summary>The first press takes and saves a picture; the next ones save only what was taken since.</summary>
    public void OpenSharePanel()
    {
        if (!isTakingScreenshot)
            Run(Share());
    }

    IEnumerator Share()
    {
        if (last is null)
            yield return Take(null);
        if (last is null)
            yield break;
        if (shouldSaveScreenshot)
            Save(last);
        printPicture.OrNull()?.picture = last;
        print.OrNull()?.SetActive(true);
    }

    void Save(Picture picture)
    {
        shouldSaveScreenshot = false;
        try
        {
            picture.Save(FilePath);
            printPlace.OrNull()?.Text = FilePath;
            Report.Write("Screenshot", ("width", picture.Width), ("height", picture.Height));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The picture can't be saved: {e.Message}");
        }
    }
}
