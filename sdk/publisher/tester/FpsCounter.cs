using System.Globalization;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Time;
using Tumble.UI;

namespace Quillfen.HyperCasual;

/// <summary>Shows testers how many pictures a second they see.</summary>
public sealed class FpsCounter : Component
{
    const float Smoothing = 0.9f, RefreshPeriod = 0.4f;

    UiText label = null!;
    float smoothedRate = 1, sinceRefresh;
    int pictures = Quality.Pictures;
    double lastAt = Clock.RealTime;

    public int Fps { get; private set; }

    /// <param name="x">Its upper left corner, as a share of the screen from the upper left.</param>
    /// <param name="y">The same downwards.</param>
    internal static SceneObject Make(float x, float y)
    {
        var sheet = TesterSheet.Make("fpsCounter", order: 201);
        sheet.Add<FpsCounter>().label = TesterSheet.AddBox(sheet, "", x, y);
        return sheet;
    }

    protected override void OnFrame()
    {
        Measure();
        if (sinceRefresh < RefreshPeriod)
        {
            sinceRefresh += Clock.Delta;
            return;
        }
        sinceRefresh = 0;
        Fps = (int)MathF.Round(smoothedRate, MidpointRounding.ToEven);
        label.Text = Fps.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>From picture to picture: on a slow machine several frames pass between two.</summary>
    void Measure()
    {
        float passed = Clock.RealSince(lastAt);
        if (Quality.Pictures == pictures || passed <= 0)
            return;
        smoothedRate = Smoothing * smoothedRate + (1 - Smoothing) * (Quality.Pictures - pictures) / passed;
        (pictures, lastAt) = (Quality.Pictures, Clock.RealTime);
    }
}
