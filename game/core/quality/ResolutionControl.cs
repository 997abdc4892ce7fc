using System.Globalization;
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle;

/// <summary>
/// Counts the pictures that the player gets, and draws the world smaller where there are too few, larger again where there is room. Texts and
/// keys stay sharp. What it found outlives the scene. Unattended runs have no player, and their pictures keep their size.
/// </summary>
public abstract class ResolutionControl : Component
{
    const float MeasurePeriod = 0.5f, RefreshPeriod = 2, AveragedFrom = 2;
    const float FirstStepDown = 0.82f, StepDown = 0.92f, StepUp = 1.1f;

    /// <summary>What one kind of control knows for the life of the process.</summary>
    protected sealed class Memory
    {
        public float Scale = 1;
        public int LastSceneAvgFps;

        /// <summary>A size has been set, or thought about.</summary>
        public bool Resized;
    }

    /// <summary>The smallest part of its full size at which the world is drawn.</summary>
    protected abstract float Floor { get; }
    protected abstract Memory Known { get; }

    /// <summary>The numbers are shown on a text of the same object.</summary>
    public bool EnableText = true;

    public bool DisableResolutionChangesAndEvaluation;

    /// <summary>The size with which the first scene begins.</summary>
    public float StartingRatioOverride = 1;

    /// <summary>Measures how long pictures take, but changes nothing.</summary>
    public bool StaticResolution;

    /// <summary>Goes by the whole scene so far, from the first time at which it got slower; else by the last half second.</summary>
    public bool BasedOnSceneAvg = true;

    /// <summary>How often it may change the size in a scene; -1 for ever.</summary>
    public int InvokeRecursively = 1;

    /// <summary>A new size comes with the next scene: nobody sees it happen.</summary>
    public bool OnlyOnSceneChange = true;

    /// <summary>Pictures a second: below the first it draws smaller, from the second on larger.</summary>
    public int InferiorFpsLimit = 29, SuperiorFpsLimit = 49;

    UiText? text;
    float periodStart;
    int picturesBefore, picturesInScene, currentFps, currentAvgFps;
    bool startAvg;

    protected override void OnFirstFrame()
    {
        if (DisableResolutionChangesAndEvaluation)
        {
            Object.SetActive(false);
            return;
        }
        text = Get<UiText>();
        (periodStart, picturesBefore) = (Clock.Real, Quality.Pictures);
        if (!Known.Resized && StartingRatioOverride != 1)
            Resize(Known.Scale *= StartingRatioOverride);
        else if (Known.Resized && OnlyOnSceneChange)
        {
            Resize(Known.Scale);
            Known.LastSceneAvgFps = 0;
        }
        if (!StaticResolution && InvokeRecursively is -1 or > 0)
            Later(RefreshResolution, RefreshPeriod);
    }

    protected override void OnFrame()
    {
        float elapsed = Clock.Real - periodStart;
        if (elapsed < MeasurePeriod)
            return;
        int drawn = Quality.Pictures - picturesBefore, fps = (int)(drawn / elapsed);
        startAvg |= fps < currentFps;
        currentFps = fps;
        picturesInScene += drawn;
        (periodStart, picturesBefore) = (Clock.Real, Quality.Pictures);
        if (BasedOnSceneAvg)
            AverageScene();
        if (Alive(text))
            text.Text = EnableText ? Overlay() : "";
    }

    void AverageScene()
    {
        float since = Clock.SinceLoad;
        if (startAvg && since > AveragedFrom)
            Known.LastSceneAvgFps = currentAvgFps = (int)(picturesInScene / since);
        else
            (currentAvgFps, picturesInScene) = (currentFps, (int)(since * currentFps));
    }

    void RefreshResolution()
    {
        int fps = !BasedOnSceneAvg ? currentFps : Known.LastSceneAvgFps > 0 ? Known.LastSceneAvgFps : currentAvgFps;
        float wanted = Known.Scale;
        if (fps > 0 && fps < InferiorFpsLimit)
            wanted = MathF.Max(Known.Scale * (Known.Resized ? StepDown : FirstStepDown), MathF.Min(Floor, Known.Scale));
        else if (Known.Resized && fps >= SuperiorFpsLimit)
            wanted = MathF.Min(Known.Scale * StepUp, 1);
        bool isChange = wanted != Known.Scale;
        Known.Scale = wanted;
        Known.Resized = true;
        if (isChange)
        {
            if (!OnlyOnSceneChange)
                Resize(wanted);
            if (InvokeRecursively > 0)
                InvokeRecursively--;
        }
        if (InvokeRecursively is -1 or > 0)
            Later(RefreshResolution, RefreshPeriod);
    }

    protected virtual void Resize(float scale)
    {
        Quality.Scale = scale;
        Known.Resized = true;
    }

    string Overlay()
    {
        var (width, height) = Quality.Window;
        string mode = OnlyOnSceneChange ? "only at scene change" : "can change during scene";
        string often = InvokeRecursively == -1 ? "recursively" : $"{InvokeRecursively} times\n      ";
        return string.Create(CultureInfo.InvariantCulture,
            $"{currentFps} FPS - {currentAvgFps} Avg FPS\nResolution at next refresh: {(int)(width * Known.Scale)}x{(int)(height * Known.Scale)}\n"
            + $"Original resolution: {width}x{height}\nCurrent res and modifier: {(int)(width * Quality.Scale)}x{(int)(height * Quality.Scale)} * {Quality.Scale:0.##}"
            + $"\nMode: {mode} {often}{(BasedOnSceneAvg ? "based on scene average" : "")}");
    }
}
