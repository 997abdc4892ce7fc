using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>What a goal bursts into: the children of one object, each a body with the form of its mesh.</summary>
sealed class Pieces
{
    readonly List<(Body? Body, MeshCollider? Collider)> all = [];

    public Pieces(Transform holder)
    {
        foreach (var child in holder.Object.Children)
        {
            var body = child.InChildren<Body>(inactiveToo: true);
            all.Add((body, body?.Get<MeshCollider>()));
        }
    }

    /// <summary>They stay where they are, and nothing hits them.</summary>
    public void Hold() => Set(isHeld: true);

    /// <summary>They fall, and whatever comes sends them flying.</summary>
    public void Free() => Set(isHeld: false);

    void Set(bool isHeld)
    {
        foreach (var (body, collider) in all)
        {
            if (body.OrNull() is { } held)
                held.IsKinematic = isHeld;
            if (collider.OrNull() is { } form)
                form.IsTrigger = isHeld;
        }
    }
}
