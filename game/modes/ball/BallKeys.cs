using Tumble.UI;

namespace Hurtle.Modes.Ball;

/// <summary>The balls' keys stand on the menu itself: takes the locks off those that the player has, and the key of the ball that lies there is green.</summary>
public sealed class BallKeys : Component
{
    /// <summary>How much lower than on the menu a key shows that was found on the way: there it would cover the hero.</summary>
    const float Lower = 420;

    PreGameplayBoard? keys;
    bool madeRoom;

    protected override void OnFirstFrame()
    {
        keys = Get<PreGameplayBoard>();
        LevelSelectController.LevelLoadedEvent += OnLevelLoaded;
        BallController.OnChoosedBall += ShowChosen;
        PreGameplayBoard.OnButtonUnlockEvent += MakeRoom;
        ShowLocks();
        ShowChosen(BallSelection.currentIndex);
    }

    protected override void OnDestroyed()
    {
        LevelSelectController.LevelLoadedEvent -= OnLevelLoaded;
        BallController.OnChoosedBall -= ShowChosen;
        PreGameplayBoard.OnButtonUnlockEvent -= MakeRoom;
    }

    void MakeRoom(int ball)
    {
        if (!GameManager.inGameplay || keys is null)
            return;
        keys.preGameplayButtonsGuiAnims[ball].EditPositions(-Lower * Vector3.UnitY);
        if (!madeRoom)
            keys.newAvailableLabel.OrNull()?.EditPositions(-Lower * Vector3.UnitY);
        madeRoom = true;
    }

    void OnLevelLoaded(string name, bool success, IReadOnlyList<SceneObject> roots) => ShowLocks();

    void ShowChosen(int ball)
    {
        for (int i = 0; i < keys?.preGameplayButtonsSceneObjects.Count; i++)
            if (keys.preGameplayButtonsSceneObjects[i].Get<KeyFace>() is { } face)
                face.role = i == ball ? KeyRole.Green : KeyRole.White;
    }

    void ShowLocks()
    {
        for (int i = 0; i < keys?.adBadges.Count; i++)
            keys.adBadges[i].OrNull()?.SetActive(!keys.IsButtonUnlocked(i));
    }
}
