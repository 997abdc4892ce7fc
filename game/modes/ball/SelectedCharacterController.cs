using Hurtle.Ragdolls;

namespace Hurtle.Modes.Ball;

/// <summary>How he kicks on each level, and which balls lie there.</summary>
public sealed class SelectedCharacterController : Component
{
    public sealed class CharacterSettings
    {
        /// <summary>The clip of the kick, and the seconds from its beginning to the ball.</summary>
        public string onTapAnimationsPerLevel = "";
        public float kickDelay = 0.5f;
        public BallSelection? ballSelectionsPerLevel;
    }

    /// <summary>By the level's place in the catalogue; levels beyond it take the first.</summary>
    public List<CharacterSettings> settings = [];

    protected override void OnFirstFrame()
    {
        if (settings.Count == 0)
            return;
        int level = LevelSelectController.CurrentLevelIndex;
        var own = settings[level >= 0 && level < settings.Count ? level : 0];
        if (Object.InChildren<RagdollController>() is { } hero)
            (hero.kickDelay, hero.onTapAnimation) = (own.kickDelay, own.onTapAnimationsPerLevel);
        if (!Alive(own.ballSelectionsPerLevel))
            return;
        own.ballSelectionsPerLevel.Object.SetActive(true);
        own.ballSelectionsPerLevel.Initialize();
    }
}
