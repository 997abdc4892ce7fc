namespace Hurtle;

/// <summary>Pops up over what is to be hit, and is gone after the win.</summary>
public sealed class EnemyIndicator : Component
{
    /// <summary>Seconds until it pops up.</summary>
    const float Delay = 1.5f;

    /// <summary>Lets it grow; lets it bob.</summary>
    public AnimatedObject? scale, moving;

    protected override void OnCreated() => Later(PopUp, Delay);

    void PopUp() => scale.OrNull()?.Enable();

    protected override void OnFrame()
    {
        if (GameManager.win)
            Object.SetActive(false);
    }
}
