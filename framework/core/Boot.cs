using Talvori.Engine;
using Talvori.Metadata;
using Talvori.Utility;
using Tumble.Storage;
using Tumble.Time;

namespace Talvori;

/// <summary>
/// What the framework does at the process's start, in its order. The program calls both, once: the first with its folders and preferences
/// ready and before it loads a scene, the second with the first scene's objects there and before their first frame.
/// </summary>
public static class Boot
{
    /// <param name="language">Tries the game in another language than the player's, such as "de-DE".</param>
    public static void BeforeFirstScene(string? language = null)
    {
        FrameworkTypes.Register();
        Application.CacheRuntimeValues();
        SystemLocaleProvider.Read(language, forThisRun: true);
        Log.Info("The log begins");   // it is made here, on the main thread, since it reads the configuration
        EngineLog.Shown = LogLevel.Info;   // from here on its filters decide
        App.Quitting += StopAtQuit;
        App.HoldQuitWhile(static () => Core.IsDeinitializing);
    }

    public static void AfterFirstScene()
    {
        ThreadUtility.RecordMainThread();
        Core.Begin();
    }

    /// <summary>Frames go on until the services have stopped and all settings are stored.</summary>
    static void StopAtQuit()
    {
        if (Core.IsReady)
            Core.ShutDown(clearServiceInstances: false);
    }
}
