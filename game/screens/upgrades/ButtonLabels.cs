namespace Hurtle.Screens;

/// <summary>Moves a button's labels for its two layouts: with one key, and with the keys that step between levels.</summary>
public sealed class ButtonLabels : Component
{
    public Vector3 symmetricLocalPos, asymmetricLocalPos, symmetricLocalScale = Vector3.One, asymmetricLocalScale = Vector3.One;

    public void SetSymmetrical(bool symmetrical)
    {
        Transform.LocalPosition = symmetrical ? symmetricLocalPos : asymmetricLocalPos;
        Transform.LocalScale = symmetrical ? symmetricLocalScale : asymmetricLocalScale;
    }
}
