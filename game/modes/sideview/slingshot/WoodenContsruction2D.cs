using Hurtle.Audio;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>Wood that stands until a fast car hits it, other wood that falls, or a heavy thing on its way.</summary>
public sealed class WoodenContsruction2D : Component, IKnockedLoose2D, IContactEntered2D
{
    /// <summary>Writes into the log what touches it.</summary>
    public bool debug;

    /// <summary>Metres a second that knock it loose.</summary>
    public float carVelocityTrigger = 12, woodVelocityTrigger = 4;

    Body2D? myRigid;

    protected override void OnCreated() => myRigid = Get<Body2D>();

    public bool GivesWay(Collider2D other, Vector2 velocity)
    {
        if (other.Object.InParents<CarSlingshotController>() is not null)
            return velocity.Length() > carVelocityTrigger;
        if (other.Object.InParents<SceneContainer2D>() is { } heavy)
            return heavy.IsFasterThan(woodVelocityTrigger);
        return other.Object.InParents<WoodenContsruction2D>() is { myRigid.IsKinematic: false } && velocity.Length() > woodVelocityTrigger;
    }

    public void OnContactEntered(Contact2D contact)
    {
        if (debug)
            EngineLog.Error($"collider = {contact.OwnCollider.Name}, otherCollider = {contact.OtherCollider.Name}", this);
        if (contact.RelativeVelocity.Length() > carVelocityTrigger)
            SfxManager.Instance?.PlaySound(Dice.Real() < 0.5f ? SfxManager.ClipType.woodBreak1 : SfxManager.ClipType.woodBreak2);
    }
}
