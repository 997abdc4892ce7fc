using Hurtle.Ragdolls;
using Tumble.Drawing;
using Tumble.Physics;
using Tumble.UI;

namespace Hurtle.Cameras;

/// <summary>Beside what keeps between two who ride together: as long as their crash is shown they fall side by side as we see them, so neither hides the other.</summary>
public sealed class KeepsApart : Component
{
    /// <summary>Metres from one head to the other, in a wide window and in a narrow one.</summary>
    public float apart = 1.1f, apartInNarrow = 0.85f;

    /// <summary>m/s with which they get there, at most, and how much faster they may get in a second, as it looks also in slow motion.</summary>
    public float speed = 4, strength = 40;

    /// <summary>m/s for each metre that is missing.</summary>
    const float Eagerness = 6;

    /// <summary>Slower than that they move no faster: it would still be left as time goes on.</summary>
    const float Slowest = 0.25f;

    /// <summary>The share by which one is brought to the other's height: they fall as they like, but not onto each other's heads.</summary>
    const float Level = 0.5f;

    /// <summary>Parts of that distance on the wrong side from which on they stay there.</summary>
    const float Swapped = 0.3f;

    readonly List<Body> first = [], second = [];
    Transform head = null!, otherHead = null!;
    int side;

    protected override void OnCreated()
    {
        var both = Get<BetweenTwo>()!;
        head = LimbsOf(both.first, first);
        otherHead = LimbsOf(both.second, second);
    }

    static Transform LimbsOf(Transform hip, List<Body> limbs)
    {
        var figure = hip.Object.InParents<TurnsToCamera>()!;
        figure.Object.AllInChildren(limbs, inactiveToo: true);
        return figure.head!;
    }

    protected override void OnStep()
    {
        if (GameManager.win || first[0].IsKinematic || !second[0].Object.ActiveInTree || CameraMove.Instance is not { Moment: CrashCut } || Camera.Shown is not { } camera)
            return;
        var right = Vectors.Unit(Vector3.Transform(Vector3.UnitX, camera.Transform.Rotation).WithY(0));
        var way = otherHead.Position - head.Position;
        float wide = Canvas.HasRoomBeside ? apart : apartInNarrow, aside = Vector3.Dot(way, right);
        if (side == 0 || side * aside < -Swapped * wide)   // the camera has cut to behind them
            side = aside < 0 ? -1 : 1;
        var missing = side * wide * right - way;
        missing.Y *= Level;
        float pace = 1 / Math.Clamp(Clock.Scale, Slowest, 1);
        var wanted = Vectors.Towards(default, missing * Eagerness, speed) * pace;
        var change = Vectors.Towards(default, wanted - (Velocity(second, out float weightOfSecond) - Velocity(first, out float weightOfFirst)), strength * pace * pace * Clock.Delta);
        Push(first, -change * weightOfSecond / (weightOfFirst + weightOfSecond));
        Push(second, change * weightOfFirst / (weightOfFirst + weightOfSecond));
    }

    static void Push(List<Body> limbs, Vector3 change)
    {
        foreach (var limb in limbs)
            limb.Velocity += change;
    }

    static Vector3 Velocity(List<Body> limbs, out float weight)
    {
        var sum = Vector3.Zero;
        weight = 0;
        foreach (var limb in limbs)
        {
            sum += limb.Mass * limb.Velocity;
            weight += limb.Mass;
        }
        return sum / weight;
    }
}
