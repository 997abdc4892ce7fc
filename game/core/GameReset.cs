using UI.CarSelect;
using UI.Languages;
using UI.LevelSelect;

namespace Hurtle;

/// <summary>Takes all that the game keeps in its process, beside its scenes, back to the start. For tests.</summary>
static class GameReset
{
    public static void Run()
    {
        MultiProjectTypeConfig.Reset();
        VersionInfo.Reset();
        Device.Current = new Device();
        PomkPluginsBinding.Reset();
        ApplicationPauseHelper.Reset();
        DebugController.Reset();

        GameManager.Reset();
        GameTutorial.Reset();
        StartLogoController.Reset();
        BackButtonHandler.Reset();
        ColliderButton.Reset();
        QualityManager.Reset();

        SfxManager.Reset();
        RagdollAudio.Reset();
        AudioClipPlayerVesk.Reset();
        LevelSelectController.Reset();
        LevelVariants.Reset();
        NewCarCounterManager.Reset();
        RearWheelDrive.Reset();
        CarDamageController.Reset();
        JumpTrigger.Reset();
        KinematicRigid.Reset();
        EnableAllColliders.ClearColliders();
        PowerIndicator.Reset();
        PreGameplayBoard.Reset();

        RunMarks.Reset();

        RagdollController.Reset();
        RagdollSkeleton.Reset();
        InjuryScript.Reset();
        RagdollSoundController.Reset();
        BrokenBoneHud.Reset();
        CameraMove.Reset();
        AnimationBeginningGame.Reset();

        CoinsManager.Reset();
        CountingText.Reset();
        CarParameterManager.Reset();
        UpgradeButton.Reset();
        CarSelectPanel.Reset();
        LevelSelectPanel.Reset();
        LanguagesPanel.Reset();
        QuestionPopup.Reset();
        ResultScreenManager.Reset();
        MultiplierIndicator.Reset();
        EventManager.Reset();
        PageLayer.Reset();
        Vibration.Reset();
    }
}
