using System.Globalization;
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Levels;

/// <summary>A bystander's camcorder: shows the vehicle from the far side in slow motion, with all that such a thing writes over its picture.</summary>
public sealed class SlowMotionCamera : SceneSingleton<SlowMotionCamera>
{
    const float timeScale = 0.33f, blinkTime = 0.66f, height = 2;

    /// <summary>How far the camera stands from the vehicle, in metres.</summary>
    public float cameraDeltaDistance = 20;

    public SceneObject? slowMotionCameraHud;
    public UiText? slowMotionCameraTimerTxt, slowMotionCameraDateTxt;

    /// <summary>The mark that blinks while it records, and the one for an empty battery.</summary>
    public Image? slowMotionCameraRecIcon, batteryEmpty;

    /// <summary>The bars of the battery, the lowest first.</summary>
    public Image[] slowMotionCameraBatteryChunks = [];

    Camera? myCamera;
    Transform? carTrans;
    float disableTime, cameraTimer;
    bool isBatteryEmpty, isShowing;

    protected override void OnFirstFrame()
    {
        myCamera = Object.InChildren<Camera>(inactiveToo: true);
        if (!isShowing)
            Show(false);
    }

    void Show(bool shown)
    {
        isShowing = Enabled = shown;
        if (Alive(myCamera))
            myCamera.Enabled = shown;
        slowMotionCameraHud.OrNull()?.SetActive(shown);
    }

    /// <param name="hitTrans">What was hit; the camera stands on the vehicle's other side.</param>
    /// <param name="duration">Real seconds. While it shows something, it can't be asked for more.</param>
    public void EnableSlowMotionCamera(Transform hitTrans, float duration)
    {
        if (isShowing || Played.Current is not { } played)
            return;
        myCamera ??= Object.InChildren<Camera>(inactiveToo: true);
        disableTime = Clock.Real + duration;
        cameraTimer = 0;
        GameRun.SetPace(timeScale);
        carTrans = played.Object.Transform;
        var side = Vectors.Unit((carTrans.Position - hitTrans.Position) with { Y = 0 });
        Transform.Position = (carTrans.Position + side * cameraDeltaDistance) with { Y = height };
        Show(true);
        SetVisible(slowMotionCameraRecIcon, true);
        ShowBattery(Device.Current.Battery);
        if (Alive(slowMotionCameraDateTxt))
            slowMotionCameraDateTxt.Text = Clock.Provider.GetLocalNow().ToString("dd.MM.yyyy", CultureInfo.InvariantCulture);
    }

    /// <summary>For calls that a level writes: they name objects.</summary>
    public void EnableSlowMotionCamera(SceneObject hit, float duration) => EnableSlowMotionCamera(hit.Transform, duration);

    void ShowBattery(float level)
    {
        float bars = level * slowMotionCameraBatteryChunks.Length;
        isBatteryEmpty = bars <= 1 / 6f;
        for (int i = 0; i < slowMotionCameraBatteryChunks.Length; i++)
            SetVisible(slowMotionCameraBatteryChunks[i], !isBatteryEmpty && bars > i);
        SetVisible(batteryEmpty, isBatteryEmpty);
    }

    protected override void OnLateFrame()
    {
        if (!isShowing)
            return;
        if (Alive(myCamera) && Alive(carTrans))
            myCamera.Transform.LookAt(carTrans.Position);
        if (Clock.Real > disableTime)
        {
            GameRun.SetPace(1);
            if (Alive(slowMotionCameraTimerTxt))
                slowMotionCameraTimerTxt.Text = "";
            Show(false);
            return;
        }
        cameraTimer += Clock.UnscaledDelta;
        if (Alive(slowMotionCameraTimerTxt))
            slowMotionCameraTimerTxt.Text = GameManager.GetTimeStringWithCentyseconds(cameraTimer);
        Blink();
    }

    /// <summary>With an empty battery the two marks take turns.</summary>
    void Blink()
    {
        bool isRecShown = cameraTimer % blinkTime <= blinkTime / 2;
        SetVisible(slowMotionCameraRecIcon, isRecShown);
        if (isBatteryEmpty)
            SetVisible(batteryEmpty, !isRecShown);
    }

    static void SetVisible(Image? image, bool shown)
    {
        if (Alive(image))
            image.Enabled = shown;
    }
}
