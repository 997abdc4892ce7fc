using Hurtle.Ragdolls;
using Tumble.Drawing;

namespace Hurtle.Cameras;

/// <summary>Rides on the hero, for those who make the game: players never see it.</summary>
public sealed class FirstPersonCamera : Component
{
    /// <summary>The game runs for its makers.</summary>
    public static bool IsWorkshop { get; set; }

    public bool ENABLE;

    /// <summary>The camera's place and turn, seen from the hero, and its place once he has left his seat.</summary>
    public Vector3 startPosition = new(0, -0.25f, 1), startRotationEuler = new(75, 0, 0), physicEnabledPosition;

    Camera? eye;
    RagdollController? rider;

    protected override void OnFirstFrame()
    {
        eye = Get<Camera>();
        if (ENABLE && IsWorkshop)
            NewCarCounterManager.SelectedCarEvent += Mount;
    }

    protected override void OnDestroyed() => NewCarCounterManager.SelectedCarEvent -= Mount;

    void Mount(NewCarCounterManager.CarSettings vehicle)
    {
        rider = Find.First<RagdollController>();
        if (rider is null)
            return;
        Object.SetParent(rider.Object);
        Transform.LocalPosition = startPosition;
        Transform.LocalRotation = Angles.ToTurn(startRotationEuler);
        if (Alive(eye))
            eye.Enabled = true;
    }

    protected override void OnFrame()
    {
        if (rider.OrNull() is not { ragdollEnabled: true })
            return;
        if (Alive(eye))
            eye.near = 0.01f;
        Transform.LocalPosition = Ease.Mix(Transform.LocalPosition, physicEnabledPosition, Math.Clamp(4 * Clock.Delta, 0, 1));
    }

    internal static void Reset() => IsWorkshop = false;
}
