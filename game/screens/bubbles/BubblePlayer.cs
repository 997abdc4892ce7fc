using Hurtle.Levels;
using Hurtle.Ragdolls;
using Hurtle.Vehicles;

namespace Hurtle.Screens;

/// <summary>What the player's driver thinks of his run.</summary>
public sealed class BubblePlayer : Component, IBubblePlacer
{
    const float BetweenHits = 1;

    public Transform[] heads = [];

    /// <summary>How many faces are shown at a time on the menu.</summary>
    public int idleMin = 2, idleMax = 4;

    /// <summary>Faces on the menu, on the way down, in the air, at a hit, and in the end.</summary>
    public string[] idleEmoji = [], preJumpEmoji = [], jumpEmoji = [], hitEmoji = [], loseEmoji = [], winEmoji = [];

    bool isJumpEmoji, win;
    float nextHit;

    public Transform? GetHead => Heads.First(heads);
    public bool IsHead => heads is [var first, ..] && Alive(first);

    protected override void OnFirstFrame()
    {
        GameManager.Instance?.OnGameInited.Add(Idle);
        GameManager.Instance?.OnGameplayStart.Add(Start);
        RagdollController.OnStartJumpEvent += Jump;
        InjuryScript.OnBoneHit += Hit;
        SceneTarget.sceneWinEventStaticEvent += Win;
        RearWheelDrive.AdditionalEvents.OnDoEndGameEvent += Lose;
        if (GameManager.Instance is { IsInited: true } && !GameManager.wasInGameplay)
            Idle();   // he has come after the menu
    }

    protected override void OnDestroyed()
    {
        GameManager.Instance?.OnGameInited.Remove(Idle);
        GameManager.Instance?.OnGameplayStart.Remove(Start);
        RagdollController.OnStartJumpEvent -= Jump;
        InjuryScript.OnBoneHit -= Hit;
        SceneTarget.sceneWinEventStaticEvent -= Win;
        RearWheelDrive.AdditionalEvents.OnDoEndGameEvent -= Lose;
    }

    void Idle() => Think(false, new Thoughts(idleEmoji, idleMin, idleMax, 0.5f, 1.5f, false, true));

    void Start() => Think(true, new Thoughts(preJumpEmoji, 2, 2, 1, 1.5f, true, true));

    void Jump()
    {
        Think(preJumpEmoji.Length == 0, new Thoughts(jumpEmoji, 2, 4, 1, 1.5f, true, true));
        isJumpEmoji = true;
    }

    void Hit()
    {
        if (Clock.Now < nextHit)
            return;
        Think(isJumpEmoji, new Thoughts(hitEmoji, 1, 1, 0.5f, 1.5f, false, false));
        isJumpEmoji = false;
        nextHit = Clock.Now + BetweenHits;
    }

    void Win(SceneObject target)
    {
        win = true;
        End(winEmoji);
    }

    void Lose()
    {
        if (!win)
            End(GameRun.Now.IsFinished ? winEmoji : loseEmoji);   // gates and shredders end a run without a target
    }

    void End(string[] faces)
    {
        nextHit = float.MaxValue;   // what he thinks of his run stays, however he comes to rest
        if (faces.Length > 0)
            Think(true, new Thoughts(faces, faces.Length, faces.Length, 1, 1.5f, false, true));
        else
            BubblesManager.Instance?.HideBubble();
    }

    void Think(bool change, Thoughts thoughts) => BubblesManager.Instance?.ShowBubble(change, isPlayer: true, this, thoughts);
}
