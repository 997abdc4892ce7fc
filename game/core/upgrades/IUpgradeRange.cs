namespace Hurtle;

/// <summary>Makes something of the player's upgrades between two levels of them.</summary>
public interface IUpgradeRange
{
    /// <summary>From now on it takes so many levels more.</summary>
    void Shift(int levels);
}
