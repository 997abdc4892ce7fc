using Talvori.UI;
using Tumble.Physics;
using Tumble.UI;

namespace Hurtle.Levels;

/// <summary>
/// A structure of parts that break. While the player's vehicle is fast, parts vanish, and each time one asks takes a tenth of its speed; once it
/// is slow, they fall. A moment after the first hit, all that has lost its hold comes down.
/// </summary>
public sealed class ShutterPartsConfig : SceneSingleton<ShutterPartsConfig>
{
    /// <summary>What is left of the vehicle's speed along the ground each time.</summary>
    const float Slowed = 0.9f;

    /// <summary>Seconds from the level's start, from the first hit, and from then on, to a look at what still holds.</summary>
    const float FirstLook = 1, LookAfterHit = 0.1f, LastLook = 3;

    public List<ShutterPart> sceneShutterParts = [];

    /// <summary>The bar and the text for how much still stands; found on the screen if none is named.</summary>
    public Bar? completionBar;
    public Label? completionText;

    /// <summary>m/s above which parts vanish.</summary>
    public float hardDisableMinSpeed = 10;

    /// <summary>Writes down what touches which part: hundreds of lines a run.</summary>
    public bool DEBUG;

    bool initialised, allowDisable, waitForFirstCollision, showsOwnBar, isBarBehind;
    int lastUpdateCopletionBarFrameCount = -1;

    /// <summary>The player has hit it for the first time; a part has broken.</summary>
    public event Action? FirstCollisionEvent;

    /// <inheritdoc cref="FirstCollisionEvent"/>
    public event Action<ShutterPart>? PartBrokeEvent;

    protected override void SetUp() => Init();

    public void Init()
    {
        if (initialised)
            return;
        initialised = allowDisable = waitForFirstCollision = true;
        if (DEBUG)
            Tell($"sceneShutterParts.Length = {sceneShutterParts.Count}");
    }

    protected override void OnFirstFrame()
    {
        Init();
        UpdateCopletionBar();
        Run(LookAfter(FirstLook));
        Rehearsal.Begin();
        GameManager.Instance?.OnGameplayStart.Add(WriteReport);
        GameManager.Instance?.OnGameplayStop.Add(WriteReport);
    }

    protected override void OnDestroyed()
    {
        if (showsOwnBar)
            completionBar.OrNull()?.Object.SetActive(false);   // the next level may have no structure
        GameManager.Instance?.OnGameplayStart.Remove(WriteReport);
        GameManager.Instance?.OnGameplayStop.Remove(WriteReport);
    }

    /// <summary>Whether parts fall; else they vanish. Asking has its price: see above.</summary>
    public bool CurrentState()
    {
        if (Played.Current?.Body.OrNull() is not { } vehicle)
            return true;
        var velocity = vehicle.Velocity;
        if (!allowDisable || velocity.Length() <= hardDisableMinSpeed)
        {
            allowDisable = false;
            return true;
        }
        vehicle.Velocity = velocity * new Vector3(Slowed, 1, Slowed);
        if (DEBUG)
            Tell($"======velocity.magnitude = {velocity.Length()}; new vel = {vehicle.Velocity.Length()}");
        return false;
    }

    /// <summary>The opposite, at the same price.</summary>
    public bool HardDisable() => !CurrentState();

    public void ReportFirstCollisionWithPlayerIfNeed()
    {
        if (!waitForFirstCollision)
            return;
        waitForFirstCollision = false;
        if (DEBUG)
            Tell($"______ ReportFirstCollisionWithPlayerIfNeed, firstCollisionTime = {Clock.Now}");
        Run(LookAfter(LookAfterHit, LastLook));
        Events.Raise(FirstCollisionEvent);
    }

    IEnumerator LookAfter(params float[] delays)
    {
        foreach (float delay in delays)
        {
            yield return Wait.Seconds(delay);
            DetectUnsupportedParts(allowActivationConnectedParts: false);
        }
    }

    /// <summary>Breaks what nothing holds any more.</summary>
    public void DetectUnsupportedParts(bool allowActivationConnectedParts)
    {
        if (DEBUG)
            Tell("_ _ _ _ _ _ _ _ _DetectUnsupportedPartsCor");
        foreach (var part in sceneShutterParts)
            if (Alive(part))
                part.isSupported = false;
        foreach (var part in sceneShutterParts)
            if (Alive(part) && !part.IsSupported())
                part.ActivateShutterPart(forceRigid: false, allowActivationConnectedParts);
    }

    /// <summary>The share that still stands, 0 to 1; a structure without parts stands.</summary>
    public float GetCompletionFactor() => sceneShutterParts.Count == 0 ? 1 : (float)CountStanding() / sceneShutterParts.Count;

    int CountStanding()
    {
        int standing = 0;
        foreach (var part in sceneShutterParts)
            if (Alive(part) && !part.IsActivated())
                standing++;
        return standing;
    }

    /// <summary>
    /// Shows how much still stands. That happens once a frame at most: of many parts that break together, the next frame shows the rest.
    /// </summary>
    public void UpdateCopletionBar()
    {
        isBarBehind = lastUpdateCopletionBarFrameCount == Clock.Frame;
        if (isBarBehind)
            return;
        lastUpdateCopletionBarFrameCount = Clock.Frame;
        FindBar();
        float left = GetCompletionFactor();
        if (Alive(completionBar))
            completionBar.value = left;
        if (Alive(completionText))
            completionText.Text = $"{Rounding.ToInt((1 - left) * 100)} %";
    }

    protected override void OnFrame()
    {
        if (isBarBehind)
            UpdateCopletionBar();
    }

    /// <summary>It waits on the screen, switched off, for a level with a structure.</summary>
    void FindBar()
    {
        if (Alive(completionBar))
            return;
        completionBar = Find.All<Bar>(inactiveToo: true).Find(static b => b.Name == "CompletionBar");
        if (completionBar is null)
            return;
        completionText = completionText.OrNull() ?? completionBar.Object.InChildren<Label>(inactiveToo: true);
        showsOwnBar = !completionBar.Object.ActiveSelf;
        completionBar.Object.SetActive(true);
    }

    internal void NoteBreak(ShutterPart part) => Events.Raise(PartBrokeEvent, part);

    internal void Tell(string what) => EngineLog.Error(what, this);

    void WriteReport() => Report.Write("Structure", ("standing", CountStanding()), ("of", sceneShutterParts.Count));
}
