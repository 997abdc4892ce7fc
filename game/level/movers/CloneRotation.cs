namespace Hurtle;

/// <summary>Is turned as its target is, and as high below its parent.</summary>
public sealed class CloneRotation : Component
{
    public Transform? target;

    protected override void OnFrame()
    {
        if (!Alive(target))
            return;
        Transform.Rotation = target.Rotation;
        Transform.LocalPosition = Transform.LocalPosition.WithY(target.LocalPosition.Y);
    }
}
