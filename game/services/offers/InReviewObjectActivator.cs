namespace Hurtle.Services;

/// <summary>
/// Makes objects look as a store's reviewer should see them, while the store has not released this version. It looks again now and then;
/// once the version is out, or after the last look, it stays as it is until the scene is loaded anew.
/// </summary>
public sealed class InReviewObjectActivator : Component
{
    /// <summary>An object that has another size for reviewers.</summary>
    public sealed class ReviewTransform
    {
        public Transform trans = null!;
        public Vector3 inReviewScale = Vector3.One;

        Vector3 defaultScale;

        public void Init() => defaultScale = trans.LocalScale;
        public void SetState(int state) => trans.LocalScale = state == Review ? inReviewScale : defaultScale;
    }

    const int None = -1, Normal = 0, Review = 1;

    public List<SceneObject> sceneObjectToEnableIfInReview = [], sceneObjectToDisableIfInReview = [];
    public List<ReviewTransform> reviewTransform = [];

    /// <summary>Called when the objects change: to what a store's reviewer sees, or back.</summary>
    public AuthoredEvent OnReviewEnabled = new(), OnReviewDisabled = new();

    /// <summary>Seconds of game time between two looks.</summary>
    public float checkInterval = 1;

    /// <summary>Looks that find the game in review, at most.</summary>
    public int checkCount = 5;

    float nextCheckTime;
    int checkState = None;

    public void CheckInReview()
    {
        nextCheckTime = Clock.Now + checkInterval;
        SetReviewState(PomkPluginsBinding.isInReview ? Review : Normal);
        Enabled = PomkPluginsBinding.isInReview && --checkCount > 0;
    }

    /// <param name="state">0 as players see it, 1 as reviewers do.</param>
    public void SetReviewState(int state)
    {
        if (state == checkState)
            return;
        checkState = state;
        foreach (var scaled in reviewTransform)
            scaled.SetState(state);
        sceneObjectToDisableIfInReview.SetActive(state == Normal);
        sceneObjectToEnableIfInReview.SetActive(state == Review);
        (state == Review ? OnReviewEnabled : OnReviewDisabled).Invoke();
    }

    protected override void OnFirstFrame()
    {
        foreach (var scaled in reviewTransform)
            scaled.Init();
        CheckInReview();
    }

    protected override void OnFrame()
    {
        if (nextCheckTime < Clock.Now)
            CheckInReview();
    }
}
