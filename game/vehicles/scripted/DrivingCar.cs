namespace Hurtle.Vehicles;

/// <summary>A car on a level's road: drives up and down a stretch, or leaves its lane in fright as the player's vehicle comes close.</summary>
public sealed class DrivingCar : Component
{
    /// <summary>World z behind which it is back in its lane.</summary>
    const float Behind = -30;

    /// <summary>Frames in which it doesn't look yet: the player's vehicle isn't there.</summary>
    int bypassUpdateCounter = 10;

    /// <summary>
    /// The car drives straight on, so many metres a frame, from one place to the other and again. In slow motion fewer: else it would strike all
    /// the harder.
    /// </summary>
    public bool straightForwardDriving;
    public Transform? minPoint, maxPoint;
    public float speed = 1;

    /// <summary>The swerve over its time: how far to the side, and how far turned.</summary>
    public Curve curvePos = Curve.Linear(), curveRot = Curve.Linear();
    public float duration = 1;

    readonly List<Transform> frontWheelsTrans = [];
    float startX, targetX, startRot = 180, targetRot, dist;
    bool turning;

    static RearWheelDrive? CarScript => NewCarCounterManager.Instance?.CarScript;

    protected override void OnCreated()
    {
        startX = Transform.LocalPosition.X;
        dist = Dice.Looks.Real(40, 80);
        foreach (var child in Object.Children)
            if (child.Transform.LocalPosition.Z > 0 && frontWheelsTrans.Count < 2)
                frontWheelsTrans.Add(child.Transform);
        (targetX, targetRot) = Dice.Looks.Chance(0.5f) ? (-startX, 200) : (startX * 2.6f, 160);
    }

    protected override void OnFrame()
    {
        if (straightForwardDriving)
            Shuttle();
        else if (bypassUpdateCounter > 0)
            bypassUpdateCounter--;
        else if (!turning)
        {
            if (Transform.Position.Z > 0 && CarScript?.rigid.OrNull() is { } body && Vector3.Distance(Transform.Position, body.Transform.Position) < dist)
                Run(Swerve());
        }
        else if (Transform.Position.Z < Behind)
        {
            Put(startX, startRot);
            turning = false;
        }
    }

    void Shuttle()
    {
        Transform.Position += Transform.Forward * (speed * MathF.Min(Clock.Scale, 1));
        if (Alive(minPoint) && Alive(maxPoint) && Transform.LocalPosition.Z > maxPoint.LocalPosition.Z)
            Transform.LocalPosition = Transform.LocalPosition with { Z = minPoint.LocalPosition.Z };
    }

    IEnumerator Swerve()
    {
        turning = true;
        for (float t = 0; t <= duration;)
        {
            t += 2 * Clock.Delta;
            float turn = Ease.Mix(startRot, targetRot, curveRot.At(t));
            Put(Ease.Mix(startX, targetX, curvePos.At(t)), turn);
            var lean = Transform.LocalEuler;
            foreach (var wheel in frontWheelsTrans)
                wheel.LocalRotation = Angles.ToTurn(2 * lean.X, 2 * turn, 2 * lean.Z);
            yield return null;
        }
    }

    void Put(float x, float turn)
    {
        var lean = Transform.LocalEuler;
        Transform.LocalPosition = Transform.LocalPosition with { X = x };
        Transform.LocalRotation = Angles.ToTurn(lean.X, turn, lean.Z);
    }
}
