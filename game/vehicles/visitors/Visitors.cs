using Hurtle.Cameras;
using Hurtle.Ragdolls;

namespace Hurtle.Vehicles;

/// <summary>In a level: who has lost isn't left alone. As soon as he lies still somebody or something of that place comes to him, and mostly not one of those who came last.</summary>
public sealed class Visitors : Component
{
    /// <summary>Templates with a <see cref="Visitor"/>: those who come to who lies somewhere, and those who come to who floats in water or lava.</summary>
    public SceneObject[] onLand = [], afloat = [];

    /// <summary>Another one, that always comes to who floats: the rings that he makes.</summary>
    public SceneObject? ripples;

    /// <summary>m/s below which he lies still, real seconds for which he must, as at the top of a hop he is slow too, and those after which somebody comes anyway.</summary>
    const float Still = 0.6f, Pause = 0.15f, Patience = 5;

    /// <summary>Metres by which his hips are over his neck while he stands on his head: he will fall over.</summary>
    const float OnHead = 0.25f;

    bool isInvited;

    protected override void OnCreated()
    {
        RearWheelDrive.AdditionalEvents.OnDoEndGameEvent += InviteEarly;
        GameManager.Instance?.OnGameplayStop.Add(Invite);
    }

    protected override void OnDestroyed()
    {
        RearWheelDrive.AdditionalEvents.OnDoEndGameEvent -= InviteEarly;
        GameManager.Instance?.OnGameplayStop.Remove(Invite);
    }

    /// <summary>He has the picture for himself before the run is over.</summary>
    void InviteEarly()
    {
        if (!GameRun.Now.AwaitsCard)
            return;
        Invite();
        isInvited = true;
    }

    void Invite()
    {
        if (isInvited || GameManager.win || RagdollController.Ins is not { physicRagdollEnabled: true, ragdollObject.ActiveInTree: true } driver)
            return;
        CameraMove.Instance?.CutToView();
        driver.TurnOver();
        Run(Await(driver));
    }

    IEnumerator Await(RagdollController driver)
    {
        bool hasRolled = false;
        var hips = driver.ragdollMainRigid!.Transform;
        var neck = Faces.HeadOf(hips);
        float end = Clock.Real + Patience, stillSince = Clock.Real;
        while (Clock.Real < end && (Clock.Real < stillSince + Pause || !hasRolled && (hasRolled = driver.ShowFace())))
        {
            yield return null;
            if (driver.velocity.Length() > Still || hips.Position.Y > neck.Position.Y + OnHead)
                stillSince = Clock.Real;
        }
        if (GameManager.win)
            yield break;   // he has rolled into the target after all
        CameraMove.Instance?.StayWithFace();
        yield return Wait.EndOfFrame;   // the picture's sides are the place's
        var place = new RestingPlace(driver);
        if (place.IsAfloat)
            ripples.OrNull()?.Clone().Get<Visitor>()!.Come(place);
        var who = place.IsAfloat ? afloat : onLand;
        var next = Rota.Next(who, static visitor => visitor.Name, visitor => visitor.Get<Visitor>()?.HasRoom(place) == true)
            ?? Rota.Next(who, static visitor => visitor.Name, static visitor => visitor.Get<Visitor>()?.IsWorn == true);
        next?.Clone().Get<Visitor>()!.Come(place);
    }
}
