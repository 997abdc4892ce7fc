using Hurtle.Audio;
using Hurtle.Levels;
using Tumble.Drawing;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// On a 2D car: each hard blow dents it, and one more of its parts flies off. For the eye alone: physics goes on with the car as it was, so what
/// hangs on joints stays where it is, unseen.
/// </summary>
public sealed class ShedsParts : Component
{
    /// <summary>What flies off, in any order.</summary>
    public MeshRenderer[] parts = [];

    /// <summary>What is dented, and by how much each blow bends it. A weight of 3 is a wreck.</summary>
    public SceneObject shell = null!;
    public float dent = 0.7f;

    const float Wreck = 2.4f;

    /// <summary>m/s ahead of the car, up, and away from the eye with which a part leaves, at least and at most.</summary>
    public Vector3 slowest = new(-1, 5, 1.5f), fastest = new(4, 8, 5);

    static readonly string[] ends = ["dentFront", "dentRear"];

    MeshRenderer[] body = [];
    float bent;

    protected override void OnFirstFrame() => body = [.. shell.AllInChildren<MeshRenderer>()];

    /// <summary>A hard blow.</summary>
    /// <param name="velocity">The car's.</param>
    /// <param name="count">How many parts it costs.</param>
    internal void Lose(Vector2 velocity, int count = 1)
    {
        bent = MathF.Min(bent + dent, Wreck);
        foreach (var piece in body)
            if (Alive(piece))
                foreach (string end in ends)
                    piece.SetWeight(end, bent);
        var left = parts.Where(HangsOn).ToList();
        for (; count > 0 && left.Count > 0; count--)
        {
            var part = Dice.Looks.Pick(left);
            left.Remove(part);
            TearOff(part, velocity);
        }
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.carHit1 + Dice.Looks.Whole(0, 3));
    }

    /// <summary>Not yet torn off, neither here nor by its joints.</summary>
    internal static bool HangsOn(MeshRenderer part) => Alive(part) && part.Enabled && part.Get<Part2D>() is not { AllJointsAreBreaked: true };

    void TearOff(MeshRenderer part, Vector2 velocity)
    {
        var scrap = new SceneObject(part.Name);
        var looks = scrap.Add<MeshRenderer>();
        (looks.Mesh, looks.paint, looks.SharedMaterials) = (part.Mesh, part.paint, part.SharedMaterials);
        scrap.Transform.Place(part.Transform.Position, part.Transform.Rotation);
        scrap.Transform.LocalScale = part.Transform.Scale;
        var thrown = Vector3.Lerp(slowest, fastest, Dice.Looks.Real());
        scrap.Add<Scrap>().Fly(new Vector3(velocity.X + thrown.X, thrown.Y, thrown.Z));
        part.Enabled = false;
    }
}
