using Tumble.Animation;

namespace Hurtle.Modes.MatchRace;

/// <summary>What it does to its driver: it rocks where it doesn't belong, leaps behind the line if he has won, and has a mishap of its own if he has lost.</summary>
public sealed partial class CarType
{
    /// <summary>Plays them: "Won", "Lost", and what goes on and on after that, "Stays". They move the model, and the place where the driver stands.</summary>
    public ClipPlayer? stunts;

    /// <summary>Rocks it where it finds no hold: its clips are "Slips", and "Stands" for the end of that.</summary>
    public ClipPlayer? rocks;

    /// <summary>How its driver ends up after "Lost": a clip of his.</summary>
    public string fate = "";

    /// <summary>Metres from the form's place to his face then, and how much more room than others they need in the picture.</summary>
    public Vector3 lostFace = new(2, 2, 0);
    public float lostSize = 1;

    /// <summary>Metres ahead of its place where somebody can stand before it.</summary>
    public float nose = 4;

    /// <summary>Shows it coming to a place behind the line, on which it stops.</summary>
    /// <param name="speed">In m/s; 0, and it stands there already.</param>
    internal void ComeTo(Vector3 place, float speed)
    {
        rocks.OrNull()?.Stop();
        WorldPosition = place - speed / stopLerpFactor * Vector3.UnitX;
        lastPos = LocalPosition;
        Transform.LocalRotation = Rotation = Quaternion.Identity;
        (Velocity, targetVelocity, targetHeight, isUnderZeroHeight, isStopping) = (speed, 0, 0, false, true);
        rotateFactor = 0;   // if its nose dipped as it brakes, whoever stands before that would sink into the road
    }

    /// <summary>Its driver gets off, and what happens to him before its nose has nothing to do with it.</summary>
    internal void LetDown(string itsFate)
    {
        const float Face = 1.55f, Between = 0.5f, Room = 1.12f;   // metres over the ground, and towards the rival beside him; for what he wears or has above him
        (fate, lostFace, lostSize) = (itsFate, new(nose, Face, Between), Room);
        if (Alive(perch))
            perch.LocalPosition = nose * Vector3.UnitX;
    }

    void Rock()
    {
        const float Soft = 0.1f;
        if (!Alive(rocks))
            return;
        if (speedMultiplier < AtHome)
            rocks.CrossFade("Slips", Soft);
        else if (rocks.IsPlayingClip("Slips"))
            rocks.CrossFade("Stands", Soft);
    }

    /// <summary>Seconds of a mishap in which its driver is too high up to be seen: they pass before the picture changes to him.</summary>
    internal const float InTheAir = 0.4f;

    internal void Perform(string stunt)
    {
        const float Soft = 0.1f;
        if (!Alive(stunts) || !stunts.Has(stunt))
            return;
        stunts.CrossFade(stunt, 0);
        if (stunt != "Lost")
            return;
        stunts[stunt]!.Time = InTheAir;
        if (stunts.Has("Stays"))
            stunts.QueueCrossFade("Stays", Soft);
    }
}
