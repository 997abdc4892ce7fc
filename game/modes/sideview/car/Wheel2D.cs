namespace Hurtle.Modes.Sideview;

/// <summary>Keeps the part of a wheel that doesn't turn, such as its brake, on the rolling wheel.</summary>
public sealed class Wheel2D : Component
{
    public Transform? wheelColliderTrans, staticSpriteTrans;

    protected override void OnEnabled()
    {
        if (!Alive(wheelColliderTrans) || !Alive(staticSpriteTrans))
            Enabled = false;
    }

    protected override void OnFrame()
    {
        if (Alive(wheelColliderTrans) && Alive(staticSpriteTrans))
            staticSpriteTrans.Position = wheelColliderTrans.Position;
    }
}
