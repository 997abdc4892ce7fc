using Hurtle.Cameras;

namespace Hurtle.Levels;

/// <summary>
/// In a shredder: who flew through it and won without his vehicle gets it back. It comes after him flat as a card, and stands behind him as he
/// waves, wherever it stayed: nobody looks there any more.
/// </summary>
public sealed class FlatVehicle : Component
{
    /// <summary>Metres from him as one sees him: to the right, over the ground and further away.</summary>
    public Vector3 behindWinner = new(1.5f, 1.5f, 3);

    /// <summary>Degrees by which it leans, so that one sees its roof, and what is left of its size.</summary>
    public Vector3 lean = new(-70, 0, 9), size = new(1.15f, 0.14f, 1.1f);

    /// <summary>The share of the way to him that it makes in a second.</summary>
    public float rate = 3;

    /// <summary>Degrees that the camera turns at most from one frame to the next without a cut.</summary>
    const float SameShot = 10;

    public void Come()
    {
        if (GameRules.Now.HeroAlone || Played.Current is not { } vehicle)
            return;
        var flat = Lookalike.Of(vehicle.Object).Transform;
        flat.Position = Transform.Position;
        flat.LocalScale = size;
        Run(Follow(flat));
    }

    IEnumerator Follow(Transform flat)
    {
        var before = Quaternion.Identity;
        while (CameraMove.Instance is { target: { } winner } rig)
        {
            var view = Angles.Look(Vectors.Unit((winner.Position - rig.Cam.Transform.Position).WithY(0)));
            var goal = (winner.Position + Vector3.Transform(behindWinner, view)).WithY(Transform.Position.Y + behindWinner.Y);
            bool isCut = Angles.Between(before, view) > SameShot;   // else it would come through him
            flat.Place(isCut ? goal : Ease.Mix(flat.Position, goal, MathF.Min(rate * Clock.Delta, 1)), view * Angles.ToTurn(lean));
            before = view;
            yield return null;
        }
    }
}
