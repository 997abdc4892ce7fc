using Hurtle.Audio;
using Hurtle.Levels;
using Hurtle.Results;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>What he hits while he flies in one piece, and how a hero lands who has won.</summary>
public sealed partial class RagdollController : IContactEntered
{
    /// <summary>Seconds in which he comes to a stand, and how fast his clip plays at first and at last.</summary>
    const float LandingTime = 1, LandingPace = 2, StandingPace = 0.5f;

    /// <summary>The share of the way to upright that he turns in a second.</summary>
    const float LandingTurn = 5;

    /// <summary>Metres from his feet to his middle, for a hero who lands on them.</summary>
    public float landingHeight = 1.2f;

    readonly List<RayHit> below = [];
    bool ragdollHit, hasLanded;

    /// <summary>He has won, touched the ground, and comes to a stand.</summary>
    internal bool IsLanding { get; private set; }

    void IContactEntered.OnContactEntered(Contact contact)
    {
        if (physicRagdollEnabled)
            return;
        TellHit();
        if (ragdollHit && GameRules.Now.CountsOneHit)
            return;
        ragdollHit = true;
        if (GameRules.Now.HeroIsLaunched && GameManager.win && LevelUpgrades.Ins is { noLandingAnimation: false })
            Run(Land());
        else
            Crash(contact);
        if (GameRules.Now.FliesByHimself)
            RaiseDust(contact);
        if (GameRules.Now.PaysForHits)
            PayHits(contact);
    }

    void TellHit()
    {
        if (!firstHitDone && GameRules.Now.FirstHitEndsWind && rearWheelDrive.OrNull() is { } vehicle)
            SfxManager.Instance?.StopSound(vehicle.flyLoopClip);
        firstHitDone = true;
        Events.Raise(onHitAction);
        Events.Raise(OnRagdollFirstHitEvent);
    }

    /// <summary>Throws him on so hard that he tumbles, and that bones may break.</summary>
    /// <param name="force">How likely: from 0 to 1, as for any hit.</param>
    public void Jolt(float force)
    {
        if (!physicRagdollEnabled)
        {
            TellHit();
            EnablePhysicRagdoll();
        }
        Get<RagdollSkeleton>()?.Jolt(force);
    }

    /// <summary>He begins to tumble.</summary>
    void Crash(in Contact contact)
    {
        EnablePhysicRagdoll();
        if (ragdollObject.OrNull() is not { } figure || contact.Points.Length == 0)
            return;
        Get<RagdollSkeleton>()?.Share(contact);
        figure.Get<Rebound>()?.Hit(contact);
    }

    static void RaiseDust(in Contact contact)
    {
        if (contact.Points.Length == 0 || ParticlesManager.Instance?.hitGroundParticle.OrNull() is not { } dust)
            return;
        var touch = contact.Points[0];
        var cloud = dust.Clone();
        cloud.Transform.Place(touch.Point + 0.1f * touch.Normal, Angles.Look(Vector3.UnitZ, touch.Normal));
        cloud.SetParent(contact.OtherCollider.Object);
        cloud.SetActive(true);
    }

    /// <summary>Coins for each place that he touched.</summary>
    internal static void PayHits(in Contact contact)
    {
        if (PointsManager.Instance is not { } points)
            return;
        foreach (ref readonly var touch in contact.Points)
            points.ShowHitNotification(touch.Point + Vector3.UnitY + 0.5f * Dice.InSphere(), 0);
    }

    IEnumerator Land()
    {
        hasLanded = IsLanding = true;
        collider!.Enabled = false;
        rigid.UseGravity = false;
        var speed = rigid.Velocity.WithY(0);
        for (float t = 0; t <= LandingTime; t += Clock.Delta)
        {
            if (anim?.IsPlayingClip("LandingLoop") == false)
                anim.Play("LandingLoop");
            anim.SetRealSpeed("LandingLoop", Ease.Mix(LandingPace, StandingPace, t / LandingTime));
            Transform.Rotation = Ease.Slerp(Transform.Rotation, Quaternion.Identity, LandingTurn * Clock.Delta);
            rigid.AngularVelocity = default;
            rigid.Velocity = Ease.Mix(speed, Vector3.Zero, t / LandingTime);
            var (height, isWater) = FindStand();
            if (isWater)
            {
                EnablePhysicRagdoll();   // he runs off a pier's end, falls in, and is lifted out as whoever tumbled into it
                break;
            }
            if (height is { } stands)
                Transform.Position = Transform.Position.WithY(stands);
            yield return Wait.EndOfFrame;
        }
        IsLanding = false;
        rigid.IsKinematic = true;
        rearWheelDrive.OrNull()?.DoEndGame(false);
    }

    /// <summary>Where his middle is as he stands on what is below him, null over nothing; and whether there is water instead.</summary>
    (float? Height, bool IsWater) FindStand()
    {
        const float from = 0.3f;   // metres over his middle: within himself
        var (highest, isWater) = (float.MinValue, false);
        below.Clear();
        PhysicsWorld.RaycastAll(Transform.Position + from * Vector3.UnitY, -Vector3.UnitY, below);
        foreach (var hit in below)
            if (hit.Point.Y > highest && (hit.Collider.Get<WaterBody>() is not null || !hit.Collider.IsTrigger))
                (highest, isWater) = (hit.Point.Y, hit.Collider.IsTrigger);
        return (highest > float.MinValue ? highest + landingHeight : null, isWater);
    }
}
