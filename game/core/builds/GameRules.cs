namespace MultiProject;

/// <summary>
/// What differs between the sibling games by rule and not by content. A field holds the usual value; a game has its own on its page,
/// "content/common/games/GAME.json", which may "use" another or a kind of game from "kinds/". So no code names a game.
/// </summary>
public sealed partial class GameRules
{
    static readonly GameRules usual = new();
    static GameRules? now;

    /// <summary>The running game's. Cheap enough for every frame.</summary>
    public static GameRules Now => now ?? Read();

    // What is played

    /// <summary>The vehicle is a bike, and hardly counts beside its rider.</summary>
    public bool TwoWheeler;

    /// <summary>The vehicle is a plane.</summary>
    public bool HasWings;

    /// <summary>The game is seen from the side.</summary>
    public bool SeenFromSide;

    /// <summary>The sling is the game, not only its missions.</summary>
    public bool ShootsCars;

    /// <summary>The game leads through open country, where there is no ramp.</summary>
    public bool OffRoad;

    /// <summary>A run lasts as long as the tank does.</summary>
    public bool Runner;

    /// <summary>The player chooses whether the vehicle keeps to the road by itself.</summary>
    public bool HasLevelModes;

    // Heroes without a vehicle

    /// <summary>The hero has no vehicle.</summary>
    public bool HeroAlone;

    /// <summary>The hero flies in one piece, and is steered.</summary>
    public bool HeroFlies;

    /// <summary>The hero flies from the first moment, without a jump.</summary>
    public bool HeroGlides;

    /// <summary>The hero tumbles from the first moment.</summary>
    public bool HeroTumbles;

    /// <summary>The hero runs or is launched: his speed comes from the level and the power of the launch, and is limited in flight.</summary>
    public bool HeroIsLaunched;

    /// <summary>The hero is thrown at a goal, by himself or by others.</summary>
    public bool HeroIsThrown;

    /// <summary>While the build has no name yet, each use tries again.</summary>
    static GameRules Read() => MultiProjectTypeConfig.Instance is { } config ? now = config.ReadRules() ?? usual : usual;

    internal static void Reset() => now = null;
}
