/*
 * Turns the slip of the wheels into marks, dust, a screech and drift points. Draw hands each wheel
 * to Mark, which extends that wheel's band and gives back an intensity, 0 where nothing slips. The
 * sum of them sets the loudness in Screech, while a single smoking wheel is enough for PayDrift to
 * look at the angle. Between calls, skidmarksID remembers where each band left off.
 */
using Hurtle.Audio;
using Hurtle.Results;

namespace Hurtle.Vehicles;

/// <summary>What slipping wheels leave behind: marks on the ground, dust, a screech, and points for a slide across the track.</summary>
sealed class SkidTrails(RearWheelDrive car)
{
    /// <summary>From slip to strength, and the strength from which on it smokes and screeches.</summary>
    const float SlipWeight = 0.33f, Smokes = 0.25f;

    /// <summary>Degrees between the nose and the way, from which on it is a drift.</summary>
    const float DriftAngle = 30;

    readonly Skidmarks? marks = Skidmarks.Instance;
    readonly VehicleWheels wheels = car.wheelSet;
    /// <summary>
    /// What AddSkidMark last gave back for each wheel, handed in again with the next mark so that
    /// the band goes on; -1 as long as there is none.
    /// </summary>
    readonly int[] skidmarksID = Start(car.wheelSet.wheels.Length);
    readonly bool[] wheelIgnoreSkidMark = Array.ConvertAll(car.wheelSet.wheels, w => car.ignoreSkidMarksOnWheels.Contains(w.Name));

    static int[] Start(int count)
    {
        int[] none = new int[count];
        Array.Fill(none, -1);
        return none;
    }

    public void Draw()
    {
        if (!wheels.useWheelTrans || !EngineObject.Alive(marks))
            return;
        bool isOver = GameRules.Now.StopsMarksAtWin && GameManager.win;
        // The way of one frame, scaled: 20 m/s over 0.02 s puts the mark 0.4 m ahead, times
        // SkidLead.
        var lead = car.gauge.currentRigidbodyVelocity * (Clock.Delta * GameRules.Now.SkidLead);
        float total = 0;
        bool drifting = false;
        for (int i = 0; i < wheels.wheels.Length; i++)
        {
            float intensity = Mark(marks, i, lead, isOver);
            bool smokes = intensity > Smokes;
            drifting |= smokes;
            total += intensity;
            if (wheels.wheelParticles[i] is { } dust)
                dust.IsEmitting = smokes;
        }
        // With isOver, Mark gave 0 for each wheel, so the loop has put out the dust; screech and
        // drift points stay as they are.
        if (isOver)
            return;
        // A quarter of the sum: four wheels at 0.4 give 0.4, but one wheel alone at 0.8 gives 0.2,
        // which smokes and stays silent.
        Screech(total * 0.25f);
        if (GameRules.Now.PaysDrift)
            PayDrift(drifting);
    }

    /// <summary>A wheel in the air goes on with its band, but nobody sees that.</summary>
    float Mark(Skidmarks marks, int i, Vector3 lead, bool isOver)
    {
        if (wheelIgnoreSkidMark[i])
            return 0;
        var wheel = wheels.wheels[i];
        if (!EngineObject.Alive(wheel))
            return 0;
        var aside = new Vector3(wheel.Transform.LocalPosition.X > 0 ? car.skidmarkDeltaPosX : -car.skidmarkDeltaPosX, 0, 0);
        ref readonly var hit = ref wheels.wheelHits[i];
        if (isOver || hit.Collider is null)
        {
            // Strength 0 still stores a new ID, so the band is not broken off here.
            skidmarksID[i] = marks.AddSkidMark(wheels.wheelsTrans[i].Position + aside, 0, skidmarksID[i]);
            return 0;
        }
        // Slip of 0.5 aside and -0.4 ahead gives 0.33 * 0.9 = 0.297, just enough to smoke. Braking
        // doubles it; five or more wheels halve it.
        float intensity = SlipWeight * (MathF.Abs(hit.SidewaysSlip) + MathF.Abs(hit.ForwardSlip));
        if (car.brakeLights.brakin)
            intensity *= 2;
        if (wheels.wheels.Length >= 5)
            intensity /= 2;
        skidmarksID[i] = marks.AddSkidMark(hit.Point + lead + aside, intensity, skidmarksID[i]);
        return intensity;
    }

    static void Screech(float volume)
    {
        if (SfxManager.Instance is not { } sounds)
            return;
        if (volume <= Smokes)
        {
            sounds.StopSound(SfxManager.ClipType.skidmarksLoop);
            return;
        }
        sounds.PlaySoundLoop(SfxManager.ClipType.skidmarksLoop, pitch: 0.85f);
        sounds.SetSoundVolume(SfxManager.ClipType.skidmarksLoop, volume);
    }

    void PayDrift(bool drifting)
    {
        if (PointsManager.Instance is not { } points)
            return;
        var velocity = car.gauge.currentRigidbodyVelocity;
        float speed = velocity.Length();
        // The speed test comes first because it guards the division. The quotient is the cosine of
        // the angle, which falls as the angle grows: below 0.866 means more than 30 degrees, so
        // sliding backwards counts too.
        if (drifting && speed > 1e-15f && Vector3.Dot(car.trans.Forward, velocity) / speed < MathF.Cos(DriftAngle * MathF.PI / 180))
            points.AddDriftPoints();
        else
            points.CancelDrift();
    }
}
