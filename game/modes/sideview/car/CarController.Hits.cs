/*
 * Turns what the physics reports for the car's body and wheels into the controller's state. A
 * trigger at the lip starts the jump; contacts count only from AfterJumpDelay on, then set
 * IsOnGround and may note the first hit. Those of the body also go to hits for particles and
 * sound, those of the wheels don't.
 */
using Hurtle.Audio;
using Hurtle.Levels;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>What the car's parts do when they touch something.</summary>
public sealed partial class CarController
{
    bool itsFirstHit = true;

    /// <summary>It has touched something other than the ramp since the boost.</summary>
    public bool HasHit => !itsFirstHit;

    public void OnTriggerEntered(Collider2D other)
    {
        if (!Enabled)
            return;
        if (!AfterJump && other.Get<JumpTrigger>() is { } lip)
        {
            lip.TriggerNow();
            Jump();
        }
        else if (other.Get<SetParametersTrigger>() is not null)
            other.Enabled = false;
    }

    public void OnContactEntered(Contact2D contact)
    {
        if (!AfterJumpDelay)
            return;
        IsOnGround = true;
        // The ramp under the body sets IsOnGround but is no first hit; under a wheel it does
        // neither.
        if (contact.Other.Tag != "Ramp2D")
            NoteFirstHit();
        hits.Show(contact);
        // Particles still show while the controller is disabled, but sound and vibration stop.
        if (Enabled && contact.Other.Layer != SideLayers.CarPart)
            hits.Sound(contact);
    }

    public void OnContactStayed(Contact2D contact)
    {
        if (!AfterJumpDelay)
            return;
        IsOnGround = true;
        hits.Scrape(contact);
    }

    /// <summary>Takes what a wheel has touched.</summary>
    public void OnWheelCollisionEnter2D(Contact2D contact) => TouchWithWheel(contact);

    /// <inheritdoc cref="OnWheelCollisionEnter2D"/>
    public void OnWheelCollisionStay2D(Contact2D contact) => TouchWithWheel(contact);

    void TouchWithWheel(Contact2D contact)
    {
        if (!Enabled || !AfterJumpDelay || contact.Other.Tag == "Ramp2D")
            return;
        NoteFirstHit();
        IsOnGround = true;
    }

    void NoteFirstHit()
    {
        // Body and wheels both come here, often in the same moment; the flag lets one report
        // through.
        if (!itsFirstHit)
            return;
        itsFirstHit = false;
        SfxManager.Instance?.StopSound(SfxManager.ClipType.flyLoop);
        Report.Write("FirstHit", ("distance", MyPosition.X - startHopPos.X), ("speed", carRigid.Velocity.Length()), ("turn", Chassis.Body.Transform.Euler.Z));
    }
}
