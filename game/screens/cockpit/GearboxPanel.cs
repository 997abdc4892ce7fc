using Hurtle.Audio;

namespace Hurtle.Screens;

/// <summary>A gear lever that changes by itself as the speed grows: back to the neutral row, across, and into the next gear.</summary>
public sealed class GearboxPanel : Component
{
    public enum MoveState { moveVertical0 = 0, moveHorizontal1 = 1, moveVertical1 = 2 }

    /// <summary>Units within which the lever is there; and the sounds that there are for gears.</summary>
    const float Near = 0.05f;
    const int Sounds = 6;

    /// <summary>A place for each gear, and its top speed in the speedometer's unit.</summary>
    public Vector2[] gearsPos = [];
    public float[] gearsMaxSpeed = [];

    public Transform? handle;

    /// <summary>How fast the lever moves, in units a second.</summary>
    public float lerpSpeed = 8;

    Vector2 targetPos;
    float zeroPosY;
    int currentGear = -1;
    MoveState moveState;

    protected override void OnCreated()
    {
        targetPos = Place;
        zeroPosY = targetPos.Y;
        Enabled = GameManager.inGameplay;   // the cockpit may appear with the run
        GameManager.Instance?.OnGameplayStart.Add(Begin);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(Begin);

    void Begin() => Enabled = true;

    Vector2 Place => handle.OrNull() is { } lever ? new Vector2(lever.LocalPosition.X, lever.LocalPosition.Y) : default;

    public int GetGearIndex(float speed)
    {
        int gear = Array.FindIndex(gearsMaxSpeed, most => speed <= most);
        return gear < 0 ? gearsMaxSpeed.Length - 1 : gear;
    }

    protected override void OnFrame()
    {
        int gear = Math.Min(GetGearIndex(Speedometer.Instance?.currentSpeed ?? 0), gearsPos.Length - 1);
        if (gear < 0 || !Alive(handle))
            return;
        if (gear != currentGear)
        {
            (currentGear, moveState) = (gear, MoveState.moveVertical0);
            SfxManager.Instance?.PlaySound(SfxManager.ClipType.gear1 + Math.Min(gear, Sounds - 1));
        }
        Aim(gearsPos[gear]);
        handle.LocalPosition = Vectors.Towards(new Vector3(Place, 0), new Vector3(targetPos, 0), lerpSpeed * Clock.Delta);
    }

    void Aim(Vector2 newTargetPos)
    {
        switch (moveState)
        {
            case MoveState.moveVertical0 when MathF.Abs(Place.Y - zeroPosY) > Near: targetPos.Y = zeroPosY; break;
            case MoveState.moveVertical0: moveState = MoveState.moveHorizontal1; break;
            case MoveState.moveHorizontal1 when MathF.Abs(Place.X - newTargetPos.X) > Near: targetPos.X = newTargetPos.X; break;
            case MoveState.moveHorizontal1: moveState = MoveState.moveVertical1; break;
            default: targetPos = newTargetPos; break;
        }
    }
}
