using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// A brick that stops the car for a moment only: a little after it was hit, the car passes through it. What stands there as a trigger stops
/// nobody: it is to fall out of the car's way without turning it over.
/// </summary>
public sealed class WallBrick2D : Component, IContactEntered2D, ITriggerEntered2D
{
    bool wasTriggered;

    public void OnContactEntered(Contact2D contact)
    {
        if (wasTriggered || !IsCar(contact.OtherCollider))
            return;
        Later(LetPass, Dice.Real(1, 2.5f));
        NoteHit();
    }

    public void OnTriggerEntered(Collider2D other)
    {
        if (wasTriggered || !IsCar(other))
            return;
        LetPass();
        NoteHit();
    }

    void NoteHit()
    {
        wasTriggered = true;
        foreach (var piece in (Object.Parent ?? Object).AllInChildren<StepsAside>())
            piece.Begin();
    }

    static bool IsCar(Collider2D other) => other.Object.Layer is var layer && (layer == SideLayers.Car || layer == SideLayers.CarPart);

    void LetPass() => Object.Layer = Layers.Named("ignoreCarCollisions");
}
