using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>A brick that stops the car for a moment only: a little after it was hit, the car passes through it.</summary>
public sealed class WallBrick2D : Component, IContactEntered2D
{
    bool wasTriggered;

    public void OnContactEntered(Contact2D contact)
    {
        int layer = contact.OtherCollider.Object.Layer;
        if (wasTriggered || layer != SideLayers.Car && layer != SideLayers.CarPart)
            return;
        wasTriggered = true;
        Later(LetPass, Dice.Real(1, 2.5f));
    }

    void LetPass() => Object.Layer = Layers.Named("ignoreCarCollisions");
}
