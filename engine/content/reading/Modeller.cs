using System.Numerics;
using Tumble.Content.Shapes;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Physics;
using Tumble.Physics2D;

namespace Tumble.Content.Reading;

/// <summary>
/// Makes shapes once the whole tree is known: first their numbers, then what stands on them finds its place, then come the meshes with
/// their renderers and colliders.
/// </summary>
sealed class Modeller(Node top, Problems problems, ValueReader reader, References references)
{
    /// <summary>Things that look the same share their meshes, so that they can be drawn together.</summary>
    static readonly Dictionary<string, (Mesh[] Pieces, Mesh? Solid)> made = [];

    /// <summary>Boxes round the models that others bump into, each with what turns places of the world into its own.</summary>
    readonly List<(Matrix4x4 FromWorld, Bounds Box)> solid = [];

    public void Work()
    {
        var nodes = top.All().ToList();
        foreach (var node in nodes)
            if (node.ShapeText is { } written)
                node.Shape = reader.Read(written, typeof(Shape))?.For(new Building([], [])) as Shape;
        foreach (var node in nodes)
            if (node.Shape is Land land)
                MindRoads(node, land, nodes);
        foreach (var node in nodes)
            if (node.On is { } on && !IsStrewnBody(node))
                Stand(node, on);
        StrewBodies(nodes);
        foreach (var node in nodes)
        {
            if (node.Shape is { } shape)
                Dress(node, shape);
            if (node.ModelParts.Length > 0)
                ShareLook(node);
            Measure(node);
        }
    }

    /// <summary>What is written for the renderer of a node with a model holds for all its parts, unless they have something of their own.</summary>
    static void ShareLook(Node node)
    {
        if (node.Components.Find(c => c.Type == typeof(MeshRenderer)) is not { } look)
            return;
        node.Components.Remove(look);
        foreach (var part in node.ModelParts)
            part.Components.Find(c => c.Type == typeof(MeshRenderer))?.Written.InsertRange(0, look.Written);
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
            if (node.Components.Exists(static c => c.Type.IsAssignableTo(typeof(Collider))) && ShownBy(node) is { IsEmpty: false } box)
                solid.Add((Inverse(node.World), box));
        foreach (var node in bodies)
            Stand(node, node.On!.Value);
    }

    /// <summary>The two would push each other for as long as the level lasts.</summary>
    bool StandsInAnother(Node node)
    {
        var (own, pose) = (ShownBy(node), node.World);
        return solid.Exists(other => own.Through(pose * other.FromWorld).Meets(other.Box));
    }

    static Matrix4x4 Inverse(in Matrix4x4 pose) => Matrix4x4.Invert(pose, out var inverse) ? inverse : default;

    /// <summary>How far what is shown reaches from its middle, as seen from above.</summary>
    static float Extent(Node node)
    {
        var size = node.Shown?.Bounds.Size ?? Vector3.Zero;
        return MathF.Max(size.X, size.Z) / 2 * node.Scale.X;
    }

    /// <summary>Colliders take their numbers from what the node shows, unless they have their own.</summary>
    static void Measure(Node node)
    {
        if (node.Shape is not null || !node.Components.Exists(c => c.Type.IsAssignableTo(typeof(Collider)) || c.Type.IsAssignableTo(typeof(Collider2D))))
            return;
        var bounds = ShownBy(node);
        if (bounds.IsEmpty)
            return;
        foreach (var collider in node.Components)
        {
            if (collider.Type == typeof(MeshCollider))
                collider.Set(nameof(MeshCollider.Mesh), node.Shown);
            else if (collider.Type.IsAssignableTo(typeof(Collider)))
                collider.Set("Centre", bounds.Centre);
            else if (collider.Type.IsAssignableTo(typeof(Collider2D)))
                collider.Set(nameof(Collider2D.Offset), bounds.Centre);
            if (collider.Type == typeof(BoxCollider))
                collider.Set(nameof(BoxCollider.Size), bounds.Size);
            else if (collider.Type == typeof(BoxCollider2D))
                collider.Set(nameof(BoxCollider2D.Size), bounds.Size);
            else if (collider.Type == typeof(CircleCollider2D))
                collider.Set(nameof(CircleCollider2D.Radius), MathF.Max(bounds.Size.X, MathF.Max(bounds.Size.Y, bounds.Size.Z)) / 2);
            else if (collider.Type == typeof(SphereCollider))
                collider.Set(nameof(SphereCollider.Radius), MathF.Max(bounds.Size.X, MathF.Max(bounds.Size.Y, bounds.Size.Z)) / 2);
            else if (collider.Type == typeof(CapsuleCollider))
            {
                collider.Set(nameof(CapsuleCollider.Radius), MathF.Max(bounds.Size.X, bounds.Size.Z) / 2);
                collider.Set(nameof(CapsuleCollider.Height), bounds.Size.Y);
            }
        }
    }

    /// <summary>The box round the node's model, as the node sees it.</summary>
    static Bounds ShownBy(Node node)
    {
        var bounds = Bounds.Empty;
        Matrix4x4.Invert(node.World, out var toNode);
        foreach (var part in node.ModelParts.Append(node))
            if (part.Shown is { } mesh)
                bounds = bounds.With(mesh.Bounds.Through(part.World * toNode));
        return bounds;
    }

    static void Dress(Node node, Shape shape)
    {
        bool standsStill = true;
        for (var holder = node; holder is not null && standsStill; holder = holder.Parent)
            standsStill = !holder.Components.Exists(c => c.Type == typeof(Body) || c.Type == typeof(Body2D));
        string key = node.ShapeText!.Value.Entry.Whole + standsStill;
        (Mesh[] Pieces, Mesh? Solid) meshes;
        lock (made)
            if (shape is Land || !made.TryGetValue(key, out meshes))
            {
                meshes = ([.. shape.Pieces(standsStill)], shape.solid ? shape.SolidMesh() : null);
                if (shape is not Land)
                    made[key] = meshes;
            }
        var first = node.Need(typeof(MeshRenderer));
        foreach (var piece in meshes.Pieces)
        {
            var renderer = piece == meshes.Pieces[0] ? first : node.AddComponent(typeof(MeshRenderer));
            if (renderer != first)
                renderer.Written.AddRange(first.Written);
            renderer.Set(nameof(MeshRenderer.Mesh), piece);
            if (shape is Land)
                renderer.Set(nameof(MeshRenderer.surface), Drawing.Surface.Ground);
        }
        if (shape.solid)
            shape.AddCollider(node, meshes.Solid);
    }
}
