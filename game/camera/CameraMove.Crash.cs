namespace Hurtle;

/// <summary>The vehicle's own crash: for a breath the camera shows it and the driver whom it threw out together, and then goes on with him.</summary>
public sealed partial class CameraMove
{
    /// <summary>Real seconds of that shot; with 0 the camera stays with the driver all the time.</summary>
    public float crashTime;

    /// <summary>Time scale by real seconds since the hit.</summary>
    public Curve crashTimeScale = Curve.Linear();

    /// <summary>The rig's turn, in degrees: nearly level, so that the one is in the lower half of the picture and the other in the upper.</summary>
    public Vector3 crashTurn = new(-86, 24, 0);

    /// <summary>Metres from the two, and what each metre between them adds.</summary>
    public float crashDistance = 2.5f, crashDistancePerMetre = 0.45f;

    /// <summary>The part of the way from the vehicle to the driver where the middle of the picture is, and his metres above it up to which it counts.</summary>
    const float CrashMiddle = 0.4f, CrashWithin = 22;

    Transform? crashed;
    float crashStart;

    /// <summary>The shot is on.</summary>
    public bool ShowsCrash => crashed is not null;

    /// <summary>A vehicle had its first hit.</summary>
    public void ShowCrash(Transform vehicle)
    {
        if (crashTime <= 0 || ShowsWin || GameManager.win || RagdollSkeleton.WasSlowMotion || !Alive(target))
            return;
        (crashed, crashStart) = (vehicle, Clock.Real);
        clearView.Cut(CrashShot());
    }

    ClearView.Shot CrashShot()
    {
        var way = RagdollController.Ins is { } driver ? driver.position - crashed!.Position : default;
        if (way.Length() > CrashWithin)
            way *= CrashWithin / way.Length();
        var middle = crashed!.Position + way * CrashMiddle;
        return new(middle.WithY(MathF.Max(middle.Y, crashed.Position.Y + 1.5f)), crashTurn, (crashDistance + reachBack + crashDistancePerMetre * way.Length()) * Vector3.UnitY, targetRigid);
    }

    /// <returns>False once the shot is over: so it is when a bone breaks, which has a slow motion of its own.</returns>
    bool FrameCrash()
    {
        float since = Clock.Real - crashStart;
        if (!Alive(crashed) || since >= crashTime || RagdollSkeleton.WasSlowMotion || !GameManager.inGameplay)
        {
            if (!RagdollSkeleton.WasSlowMotion)
                Clock.Scale = 1;
            crashed = null;
            return false;
        }
        Clock.Scale = crashTimeScale.At(since);
        var shot = CrashShot();
        Transform.Place(shot.Player, Turned(shot.Turn + clearView.Seek(shot)));
        camTrans.LocalPosition = shot.Offset;
        if (jolt > 0)
            Quake();
        return true;
    }
}
