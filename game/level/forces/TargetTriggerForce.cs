using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Pulls the first vehicle or driver that comes in towards its middle, until the run is won.</summary>
public sealed class TargetTriggerForce : Component, ITriggerEntered
{
    /// <summary>m/s that it adds in each frame.</summary>
    public float force = 1;

    Body? playerRigid;

    protected override void OnFirstFrame() => Enabled = false;

    public void OnTriggerEntered(Collider other)
    {
        if (Alive(playerRigid))
            return;
        playerRigid = Player.BodyOf(other);
        if (Alive(playerRigid))
            Enabled = true;
    }

    protected override void OnFrame()
    {
        if (Alive(playerRigid))
            playerRigid.AddForce(Vectors.Unit(Transform.Position - playerRigid.Transform.Position) * force, ForceMode.VelocityChange);
        if (GameManager.win)
            Enabled = false;
    }
}
