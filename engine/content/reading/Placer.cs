using System.Numerics;
using Tumble.Content.Shapes;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Physics;

namespace Tumble.Content.Reading;

/// <summary>Finds the place of what stands on roads and land. Land minds its roads first; what can fall comes last, where there is room for it.</summary>
sealed class Placer(Problems problems, References references)
{
    /// <summary>Boxes round the models that others bump into, each with what turns places of the world into its own.</summary>
    readonly List<(Matrix4x4 FromWorld, Bounds Box)> solid = [];

    public void Place(List<Node> nodes)
    {
        foreach (var node in nodes)
            if (node.Shape is Land land)
                MindRoads(node, land, nodes);
        foreach (var node in nodes)
            if (node.On is { } on && !IsStrewnBody(node))
                Stand(node, on);
        StrewBodies(nodes);
    }

    void MindRoads(Node node, Land land, List<Node> nodes)
    {
        var written = node.ShapeText!.Value;
        var under = land.road.Length > 0 ? references.Find(written, land.road) : null;
        if (land.road.Length > 0 && under?.Shape is not Road)
            problems.Add(written.Entry, node, $"there is no road at \"{land.road}\"");
        Matrix4x4.Invert(node.World, out var toLand);
        foreach (var other in nodes)
            if (other.Shape is Road road)
                land.Mind(road, other.World * toLand, other == under);
    }

    /// <summary>
    /// On a road, the place counts along it: to the right, up, and metres from its start. On land it is as ever, only that the height is
    /// that over the ground.
    /// </summary>
    void Stand(Node node, Written on)
    {
        var ground = references.Find(on, on.Entry.Text);
        Matrix4x4.Invert(node.Parent?.World ?? Matrix4x4.Identity, out var toParent);
        switch (ground?.Shape)
        {
            case TrackShape road:
                var cut = road.Track.At(node.At.Z);
                var pose = Matrix4x4.CreateFromQuaternion(cut.Turn) * Matrix4x4.CreateTranslation(cut.Point(node.At.X, node.At.Y)) * ground.World * toParent;
                node.At = pose.Translation;
                node.Turn = Angles.FromTurn(Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(pose) * Angles.ToTurn(node.Turn)));
                break;
            case Land land:
                Matrix4x4.Invert(ground.World, out var toLand);
                var place = Vector3.Transform(node.World.Translation, toLand);
                var onGround = place with { Y = land.HeightAt(place.X, place.Z) + node.At.Y };
                node.At = Vector3.Transform(Vector3.Transform(onGround, ground.World), toParent);
                if (node.IsStrewn && !land.IsGoodGround(place.X, place.Z) || IsStrewnBody(node) && (!land.IsEven(place.X, place.Z) || StandsInAnother(node)))
                {
                    node.Parent!.Children.Remove(node);
                    break;
                }
                if (Extent(node) is > 0.6f and < 9 and var extent)
                    land.Shaded.Add((new Vector2(place.X, place.Z), extent));
                break;
            default:
                problems.Add(on.Entry, node, $"expected the path of a node with a road or land, not {on.Entry}");
                break;
        }
    }

    /// <summary>It begins to fall, slide or push others as soon as there is a reason.</summary>
    static bool IsStrewnBody(Node node) => node.IsStrewn && node.Components.Exists(static c => c.Type == typeof(Body));

    /// <summary>When it is known where all else stands.</summary>
    void StrewBodies(List<Node> nodes)
    {
        var bodies = nodes.FindAll(static n => n.On is not null && IsStrewnBody(n));
        if (bodies.Count == 0)
            return;
        foreach (var node in nodes.Except(bodies))
            if (node.Components.Exists(static c => c.Type.IsAssignableTo(typeof(Collider))) && ColliderSizes.ShownBy(node) is { IsEmpty: false } box)
                solid.Add((Inverse(node.World), box));
        foreach (var node in bodies)
            Stand(node, node.On!.Value);
    }

    /// <summary>The two would push each other for as long as the level lasts.</summary>
    bool StandsInAnother(Node node)
    {
        var (own, pose) = (ColliderSizes.ShownBy(node), node.World);
        return solid.Exists(other => own.Through(pose * other.FromWorld).Meets(other.Box));
    }

    static Matrix4x4 Inverse(in Matrix4x4 pose) => Matrix4x4.Invert(pose, out var inverse) ? inverse : default;

    /// <summary>How far what is shown reaches from its middle, as seen from above.</summary>
    static float Extent(Node node)
    {
        var size = node.Shown?.Bounds.Size ?? Vector3.Zero;
        return MathF.Max(size.X, size.Z) / 2 * node.Scale.X;
    }
}
