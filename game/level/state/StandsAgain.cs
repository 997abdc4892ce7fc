using System.Globalization;

namespace Hurtle.Levels;

/// <summary>What is gone for good below it stands there again with each new pass through all levels.</summary>
public sealed class StandsAgain : Component
{
    protected override void OnCreated()
    {
        string key = "StandsAgain_" + GoneForGood.KeyOf(Object).ToString(CultureInfo.InvariantCulture);
        if (Prefs.GetInt(key) == GameLoopEvent.Loops)
            return;
        Prefs.SetInt(key, GameLoopEvent.Loops);
        BringBack(Object);
    }

    static void BringBack(SceneObject thing)
    {
        GoneForGood.Forget(GoneForGood.KeyOf(thing));
        foreach (var part in thing.Children)
            BringBack(part);
    }
}
