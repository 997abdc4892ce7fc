namespace Hurtle;

/// <summary>The further the driver still is, the larger it is: so a goal can be seen from afar.</summary>
public sealed class DistanceScaler : Component
{
    /// <summary>Its scale beside him, and as far from him as from the middle of the world.</summary>
    public float baseScale, maxScale;

    protected override void OnFrame()
    {
        if (RagdollController.Ins is not { } driver)
            return;
        float distance = Vector3.Distance(driver.position, Transform.Position), most = Transform.Position.Length();
        Transform.LocalScale = new Vector3(Ease.Mix(baseScale, maxScale, most > 0 ? distance / most : 0));
    }
}
