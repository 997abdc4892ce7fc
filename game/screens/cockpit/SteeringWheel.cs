using Hurtle.Levels;
using Hurtle.Vehicles;

namespace Hurtle.Screens;

/// <summary>A wheel on the screen that shows how the player's drags steer the vehicle.</summary>
public sealed class SteeringWheel : Component
{
    /// <summary>The wheel is shown whatever the vehicle can do.</summary>
    public bool forceShow;

    /// <summary>
    /// The wheel comes with the jump, not with the run. At the first hit it slides off; if it can't slide, its content goes, unless that may stay.
    /// </summary>
    public bool showOnJump, hideOnHit, dontDisableContent;
    public SceneObject? content;

    /// <summary>What turns, and by how many degrees either way.</summary>
    public Transform? rotTrans;
    public float minMaxRot = 90;

    /// <summary>A second part that turns along, by so much of that.</summary>
    public bool useRotTrans2;
    public Transform? rotTrans2;
    public float rotTrans2Multiplier = 1;

    /// <summary>An animation that plays as the wheel breaks.</summary>
    public AnimatedObject? hitLoopAnim;

    List<GuiRectAnim> guiAnims = [];
    RearWheelDrive? rearWheelDrive;

    protected override void OnCreated()
    {
        guiAnims = Object.AllInChildren<GuiRectAnim>();
        guiAnims.HideImmediately();
    }

    protected override void OnFirstFrame()
    {
        Enabled = false;
        if (!Alive(rotTrans) || NewCarCounterManager.Instance is not { } cars)
            return;
        if (GameManager.inGameplay)
            CarSelected(cars.SelectedCarSettings);
        else
            NewCarCounterManager.SelectedCarEvent += CarSelected;
    }

    protected override void OnDestroyed()
    {
        NewCarCounterManager.SelectedCarEvent -= CarSelected;
        StopListening();
    }

    void StopListening()
    {
        JumpTrigger.OnJumpEvent -= Show;
        GameManager.Instance?.OnGameplayStart.Remove(Show);
        GameManager.Instance?.OnGameplayStop.Remove(Hide);
    }

    public void CarSelected(NewCarCounterManager.CarSettings car)
    {
        StopListening();
        rearWheelDrive = NewCarCounterManager.Instance?.CarScript;
        if (!forceShow && rearWheelDrive.OrNull() is not { CanUseRotateOnInput: true })
        {
            Disable();
            return;
        }
        if (showOnJump)
            JumpTrigger.OnJumpEvent += Show;
        else
            GameManager.Instance?.OnGameplayStart.Add(Show);
        GameManager.Instance?.OnGameplayStop.Add(Hide);
        Enabled = true;
    }

    public void Show() => guiAnims.Show();

    public void Hide()
    {
        Enabled = false;
        guiAnims.Hide();
    }

    public void Disable()
    {
        if (!dontDisableContent)
            content.OrNull()?.SetActive(false);
        hitLoopAnim.OrNull()?.Enable();
        Enabled = false;
    }

    /// <summary>Makes the wheel larger: it stands alone, without a dashboard round it.</summary>
    internal void Enlarge()
    {
        foreach (var part in new[] { rotTrans, useRotTrans2 ? rotTrans2 : null })
            if (Alive(part))
                (part.LocalPosition, part.LocalScale) = (part.LocalPosition.WithX(0), part.LocalScale * 1.5f);
    }

    protected override void OnFrame()
    {
        if (!Alive(rearWheelDrive))
        {
            Hide();
            return;
        }
        var turn = new Vector3(0, 0, 2 * minMaxRot * rearWheelDrive.targetInputRotationNorm - minMaxRot);
        if (Alive(rotTrans))
            rotTrans.LocalEuler = turn;
        if (useRotTrans2 && Alive(rotTrans2))
            rotTrans2.LocalEuler = turn * rotTrans2Multiplier;
        if (rearWheelDrive.useInputConstantForce || !rearWheelDrive.afterFirstHit && !rearWheelDrive.isOnWaterHit)
            return;
        if (hideOnHit)
            Hide();
        else
            Disable();
    }
}

/// <summary>A flap of a vehicle that turns against the wind as it is steered.</summary>
public sealed class SteeringFlaps : Component
{
    /// <summary>How far the flap turns to each side, in degrees.</summary>
    public float maxAngleXWhenTurnLeft = 75;

    RearWheelDrive? rwd;
    Quaternion q0, q1;

    protected override void OnCreated()
    {
        rwd = Object.InParents<RearWheelDrive>();
        var turn = Transform.LocalEuler;
        q0 = Angles.ToTurn(turn with { X = turn.X - maxAngleXWhenTurnLeft });
        q1 = Angles.ToTurn(turn with { X = turn.X + maxAngleXWhenTurnLeft });
    }

    protected override void OnFrame()
    {
        if (Alive(rwd))
            Transform.LocalRotation = Ease.Mix(q0, q1, rwd.targetInputRotationNorm);
    }
}
