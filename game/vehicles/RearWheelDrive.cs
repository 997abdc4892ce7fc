using Tumble.Physics;

namespace Hurtle;

/// <summary>The player's vehicle: a box that rolls ahead for three seconds, until the real one takes its place.</summary>
public sealed class RearWheelDrive : Component
{
    const float Speed = 12, RunLength = 3;

    public Body? rigid;
    [NotStored] public bool afterJump, addFlyingBoost;

    float ranFor;

    public static Vector3 WorldPos => NewCarCounterManager.Instance?.CarScript?.Transform.Position ?? Vector3.Zero;
    public static int CarLayerValue => Layers.Named("Vehicle");

    public bool IsRunOver => ranFor >= RunLength;
    public bool HadFirstHit => false;
    public float AvailableBoostTimeNormalized => 1;

    public void Init(NewCarCounterManager.CarSettings car)
    {
        rigid = Get<Body>();
        StartingPlayerLocation.Instance?.SetPlayerTransform(Transform);
    }

    public void SelectCar() => Object.SetActive(true);
    public void TeleportAtTheEnd() => ranFor = RunLength;

    /// <summary>The skip key: before the jump the run starts again, after it the run ends.</summary>
    public void TrySoftResetGameplay()
    {
        if (afterJump)
            GameManager.Instance?.EndGameplay();
        else
            GameManager.Instance?.ResetGameplay();
    }

    protected override void OnFrame()
    {
        if (!GameManager.inGameplay || IsRunOver)
            return;
        ranFor += Clock.Delta;
        Transform.Position += Transform.Forward * (Speed * Clock.Delta);
        DistanceManager.Instance?.SetDistance((int)(ranFor * Speed), (int)(RunLength * Speed));
        Speedometer.Instance?.SetSpeed(Speed * 3.6f);
        if (!IsRunOver)
            return;
        if (ResultScreenManager.Instance is { } result)
            result.totalDistance = (int)(ranFor * Speed);
        GameManager.Instance?.EndGameplay();
    }
}
