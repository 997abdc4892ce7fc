/*
 * Each frame, passes the ground point of every sliding wheel to the shared Skidmarks and turns the
 * strongest slide into the loudness of one sound. The first frame sizes the per-wheel memory that
 * this loop runs over.
 */
using Hurtle.Audio;
using Hurtle.Vehicles;
using Tumble.Audio;

namespace Hurtle.Modes.OffRoad;

/// <summary>What sliding wheels leave on the road, and how they are heard.</summary>
public sealed class TyreMarks : Component
{
    /// <summary>How fast the sound comes and goes, a second.</summary>
    const float FadeRate = 10;

    /// <summary>Metres of a mark's width.</summary>
    public float width = 0.4f;

    /// <summary>The sound of wheels that slide.</summary>
    public AudioSource? slideSound;

    VehicleController? vehicle;
    /// <summary>
    /// By wheel, what AddSkidMark last returned, handed back to it next frame; -1 once the wheel
    /// stops sliding.
    /// </summary>
    int[] last = [];
    float loudness;

    protected override void OnFirstFrame()
    {
        vehicle = Get<VehicleController>();
        last = new int[vehicle.OrNull()?.Wheels.Count ?? 0];
        Array.Fill(last, -1);
        Skidmarks.Instance?.markWidth = width;
    }

    protected override void OnFrame()
    {
        if (!Alive(vehicle) || Skidmarks.Instance is not { } marks)
            return;
        float most = 0;
        for (int i = 0; i < last.Length; i++)
        {
            var wheel = vehicle.Wheels[i];
            float slide = wheel.IsSkidding ? MathF.Max(wheel.ForwardSlide, wheel.SidewaysSlide) : 0;
            // The worst wheel alone counts: slides of 0.2 and 0.7 give 0.7, not 0.9.
            most = MathF.Max(most, slide);
            last[i] = slide > 0 ? marks.AddSkidMark(wheel.Ground.Point, slide, last[i]) : -1;
        }
        // Outside gameplay, or at a speed of 1 or less, marks are still laid but the sound fades
        // out.
        Screech(GameManager.inGameplay && vehicle.Speed > 1 ? most : 0);
    }

    void Screech(float strength)
    {
        if (!Alive(slideSound))
            return;
        loudness = Ease.Mix(loudness, strength, FadeRate * Clock.Delta);
        slideSound.Volume = loudness;
        slideSound.Mute = !SfxManager.AudioEnabled;
        // Asking IsPlaying first keeps Play from being called anew each frame.
        if (loudness > 0.02f && !slideSound.IsPlaying)
            slideSound.Play();
        else if (loudness <= 0.02f && slideSound.IsPlaying)
            slideSound.Stop();
    }
}
