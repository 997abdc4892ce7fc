namespace Hurtle;

/// <summary>A bone that may break when its limb hits something.</summary>
public sealed class InjuryScript : Component, Tumble.Physics.IContactEntered
{
    /// <summary>A limb of a driver hits something during a run.</summary>
    public static event Action? OnBoneHit;

    /// <summary>Which bone it is.</summary>
    public BoneTypes boneType;

    public void OnContactEntered(Tumble.Physics.Contact contact) => Events.Raise(OnBoneHit);

    internal static void Reset() => OnBoneHit = null;
}
