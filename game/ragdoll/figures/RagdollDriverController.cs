namespace Hurtle.Ragdolls;

/// <summary>Somebody who sits or stands still until an event of the level lets him fall.</summary>
public sealed class RagdollDriverController : LevelFigure
{
    protected override void OnCreated()
    {
        base.OnCreated();
        DisableRagdol();
    }

    public void CallTrigger()
    {
        if (!ragdollActivated)
            EnableRagdol();
    }

    public void EnableRagdol()
    {
        SetLimp(true);
        OnRagdollActivated.Invoke();
    }

    public void DisableRagdol() => SetLimp(false);
}
