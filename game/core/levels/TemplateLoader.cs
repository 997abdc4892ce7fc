/*
 * Load starts a request and enables the component, whose OnFrame then works in two steps. Once the
 * request is done, FinishLoad creates the instance; on a later frame TellResult invokes the
 * success or failure callback. The flags IsLoading, IsLoaded and waitForCallAction carry this
 * state, and Unload clears it so that Load can be used again.
 */
using Tumble.Content;

namespace GameCore.Utils;

/// <summary>Loads a template in the background, puts one instance below itself, and tells of it a frame later.</summary>
public sealed class TemplateLoader : Component
{
    public string templatePath = "";

    ResourceRequest<SceneObject>? resourceRequest;
    Action<SceneObject>? onCompletedAction;
    Action? onFailAction;
    bool waitForCallAction;

    public string TemplatePath => templatePath;
    public SceneObject? LoadedObject { get; private set; }
    public bool IsLoading { get; private set; }
    public bool IsLoaded { get; private set; }
    public float LoadingProgress => IsLoading ? resourceRequest?.Progress ?? 0 : IsLoaded ? 1 : 0;

    /// <summary>
    /// Load may already have run by now, so its pending work keeps the component enabled; otherwise
    /// it idles without frames.
    /// </summary>
    protected override void OnCreated() => Enabled = waitForCallAction;

    /// <summary>Ignored while something is loaded or on its way: unload it first.</summary>
    public void Load(Action<SceneObject>? onCompleted = null, Action? onFail = null)
    {
        if (IsLoaded || IsLoading)
            return;
        if (string.IsNullOrEmpty(TemplatePath))
        {
            // Fails within the call itself and leaves the state untouched, so Load can be tried
            // again at once.
            EngineLog.Error($"There isn't any object: {TemplatePath}");
            onFail?.Invoke();
            return;
        }
        onCompletedAction = onCompleted;
        onFailAction = onFail;
        waitForCallAction = IsLoading = true;
        resourceRequest = Resources.Request<SceneObject>(TemplatePath);
        Enabled = true;
    }

    public void Unload()
    {
        Enabled = false;
        IsLoading = IsLoaded = waitForCallAction = false;
        onCompletedAction = null;
        onFailAction = null;
        resourceRequest = null;
        Destroy(LoadedObject);
        LoadedObject = null;
    }

    protected override void OnFrame()
    {
        if (IsLoading)
            FinishLoad();
        else if (waitForCallAction)
            TellResult();
    }

    void FinishLoad()
    {
        if (resourceRequest is not { IsDone: true })
            return;
        IsLoading = false;
        IsLoaded = true;
        // A missing asset still counts as loaded here; TellResult finds no living object and turns
        // that into a failure.
        if (resourceRequest.Asset is not null)
            LoadedObject = Templates.Instantiate(TemplatePath, Object);
        resourceRequest = null;
    }

    void TellResult()
    {
        Enabled = false;
        waitForCallAction = false;
        if (!Alive(LoadedObject))
        {
            onFailAction?.Invoke();
            Unload();
            return;
        }
        // Copied and cleared first, so that a callback which calls Unload and Load keeps the
        // callbacks it has newly set.
        var callback = onCompletedAction;
        onCompletedAction = null;
        onFailAction = null;
        callback?.Invoke(LoadedObject);
    }

    protected override void OnDestroyed()
    {
        onCompletedAction = null;
        onFailAction = null;
    }
}
