using Talvori.UI;
using Tumble.UI;

namespace Hurtle.Cameras;

/// <summary>On the menu the player chooses whether television shows the next run, and from where.</summary>
public sealed class TVCamerasController : Component
{
    /// <summary>The places, each with its name (on a label the name's key), whether it trails the player, and how closely.</summary>
    public List<Vector3> cameraDeltaPos = [];
    public List<bool> lerp = [];
    public List<float> lerpSpeed = [];
    public List<string> cameraName = [];

    /// <summary>What the text says while television stays off; without it, always the place's name.</summary>
    public string offName = "";

    public TVCamera? tvCamera;
    public Toggle? toggle;
    public UiText? cameraNameText;

    [NotStored] public int currentCameraIndex;

    protected override void OnCreated()
    {
        GameManager.Instance?.OnGameplayStart.Add(Begin);
        GameManager.Instance?.OnGameplayStop.Add(End);
        ShowName();
    }

    protected override void OnDestroyed()
    {
        GameManager.Instance?.OnGameplayStart.Remove(Begin);
        GameManager.Instance?.OnGameplayStop.Remove(End);
    }

    void Begin()
    {
        if (toggle.OrNull() is { Value: true })
            Apply(currentCameraIndex);
    }

    /// <summary>The result has the usual view: that one finds a side from which the player is seen.</summary>
    void End()
    {
        if (toggle.OrNull() is { Value: true })
            ShowUsual();
    }

    /// <summary>The next place, for the next run.</summary>
    public void SwitchCamera()
    {
        if (cameraDeltaPos.Count > 0)
            currentCameraIndex = (currentCameraIndex + 1) % cameraDeltaPos.Count;
        ShowName();
    }

    /// <summary>For a menu with a key for each place: that one, or none any more if it was chosen.</summary>
    public void Choose(int place)
    {
        if (!Alive(toggle))
            return;
        Core.Audio?.Play("Button_Click");
        toggle.Value = !toggle.Value || place != currentCameraIndex;
        currentCameraIndex = place;
        ShowName();
    }

    /// <summary>The next place at once; after the last one the usual view.</summary>
    public void SwitchCameraInEditor()
    {
        currentCameraIndex = currentCameraIndex + 1 < cameraDeltaPos.Count ? currentCameraIndex + 1 : -1;
        if (currentCameraIndex >= 0)
        {
            Apply(currentCameraIndex);
            return;
        }
        ShowUsual();
    }

    void ShowUsual()
    {
        tvCamera.OrNull()?.StopFollowing();
        ShowRig(true);
    }

    void Apply(int index)
    {
        if (!Alive(tvCamera) || index < 0 || index >= cameraDeltaPos.Count)
            return;
        tvCamera.Object.SetActive(true);
        ShowRig(false);
        tvCamera.SetCamera(index < lerp.Count && lerp[index], cameraDeltaPos[index], index < lerpSpeed.Count ? lerpSpeed[index] : tvCamera.lerpSpeed);
    }

    void ShowRig(bool shown)
    {
        if (CameraMove.Instance?.Cam.OrNull() is { } rig)
            rig.Enabled = shown;
        if (tvCamera?.cam.OrNull() is { } tv)
            tv.Enabled = !shown;
    }

    void ShowName()
    {
        if (!Alive(cameraNameText) || currentCameraIndex < 0 || currentCameraIndex >= cameraName.Count)
            return;
        string name = offName.Length > 0 && toggle.OrNull() is not { Value: true } ? offName : cameraName[currentCameraIndex];
        if (cameraNameText is Label label)
            label.SetText(name);
        else
            cameraNameText.Text = name;
    }
}
