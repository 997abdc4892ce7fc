using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>A street's vehicle that was hit skids once round, hops, and loses what hangs on it. Only its look does: it keeps to its lane, so that nobody gets stuck on it.</summary>
public sealed class SkidsRound : Component
{
    /// <summary>Seconds that it takes, metres of the hop, and degrees by which it leans over.</summary>
    public float seconds = 1.1f, hop = 0.7f, lean = 14;

    /// <summary>How the names of parts begin that may fly off, and how many do at each hit.</summary>
    public List<string> loose = ["Door", "Bonnet", "Boot", "Hatch", "Tailgate", "Cargo", "Wheel"];
    public int loses = 2;

    /// <summary>Kilograms of such a part, metres of the ball by which it rolls, and m/s at which it flies up and away.</summary>
    const float Mass = 3, Radius = 0.25f, Up = 7, Away = 4;

    SceneObject? look;
    bool skids, isCalm;

    protected override void OnFirstFrame()
    {
        look = new SceneObject("Look");
        var parts = Object.Children.ToArray();
        look.SetParent(Object, keepWorld: false);
        foreach (var part in parts)
            part.SetParent(look);
    }

    public void Begin()
    {
        if (skids || isCalm || !Alive(look))
            return;
        skids = true;
        Run(Skid(look.Transform));
        for (int i = 0; i < loses; i++)
            Lose(look);
    }

    /// <summary>Somebody hangs on it: it drives straight on.</summary>
    public void Calm() => isCalm = true;

    IEnumerator Skid(Transform way)
    {
        float side = Dice.Looks.Real() < 0.5f ? -1 : 1;
        for (float done = 0; done < 1 && !isCalm; done += Clock.Delta / seconds)
        {
            float arc = MathF.Sin(done * MathF.PI);
            way.LocalPosition = new Vector3(0, hop * arc, 0);
            way.LocalEuler = new Vector3(0, side * 360 * Ease.Smooth(0, 1, done), side * lean * arc);
            yield return null;
        }
        (way.LocalPosition, way.LocalEuler, skids) = (default, default, false);
    }

    void Lose(SceneObject from)
    {
        var parts = from.Children.Where(part => loose.Exists(part.Name.StartsWith) && part.Get<MeshRenderer>() is not null).ToArray();
        if (parts.Length == 0)
            return;
        var part = Dice.Looks.Pick(parts);
        part.SetParent(null);
        part.Layer = Layers.Named("ignoreCarCollisions");
        part.Add<SphereCollider>().Radius = Radius;
        var body = part.Add<Body>();
        body.Mass = Mass;
        body.Velocity = Up * Vector3.UnitY + Away * Vectors.Unit((part.Transform.Position - Transform.Position).WithY(0));
        body.AngularVelocity = new Vector3(Up, Away, Up);
    }
}
