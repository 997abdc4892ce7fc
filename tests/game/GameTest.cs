using System.Numerics;
using Talvori;
using Talvori.Config;
using Talvori.Engine;
using Talvori.Utility;
using Tumble.Content;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Storage;
using Tumble.Tests;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Tests;

/// <summary>Starts each test as a new process would start: with the game's own content, the framework's services, and an empty store.</summary>
public abstract class GameTest : EngineTest
{
    /// <summary>Which sibling game it is about.</summary>
    protected virtual string Build => "Brasmoor";

    /// <summary>Whether the ads of the sibling games come: their films are copied, which takes time.</summary>
    protected virtual bool HasAds => false;

    /// <summary>Whether it begins behind the logo of a first start: the world goes on there, and dice are thrown.</summary>
    protected virtual bool HasLogo => false;

    protected GameTest()
    {
        GameTypes.Register();
        SdkTypes.Register();
        FrameworkTypes.Register();
        Folders.Content = GameContent;
        Folders.Build = Build;
        Folders.Data = Directory.CreateTempSubdirectory("hurtle-test-").FullName;
        SceneFiles.Open();
        GameReset.Run();
        SdkReset.Run();
        ConfigTools.ResetConfigCache();
        Core.Reset();
        ThreadUtility.Reset();
        if (HasAds)
            Application.CacheRuntimeValues();   // a game that doesn't know its own name asks for none
        if (!HasLogo)
            SkipLogo();
    }

    /// <summary>For the next start.</summary>
    protected static void SkipLogo() => Prefs.SetInt("_GAME_START_LOGO_ENABLED", 0);

    /// <summary>A section for tests that write a configuration of their own.</summary>
    protected const string AdsFromHouse = """ "CrossPromo": { "waterfallsSource": "Talvori.CrossPromo.WaterfallSource.CrossPromoWaterfallSource" }, """;

    public override void Dispose()
    {
        if (HasAds)
        {
            Seconds(1);   // what is still being copied arrives
            Folders.Content = "";
            Application.CacheRuntimeValues();
        }
        Directory.Delete(Folders.Data, recursive: true);
        Folders.Build = "";
        GameReset.Run();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static string GameContent => Folders.Shipped!;

    /// <summary>A component on an object of its own, or on that one. Its author has his say before it lives, as in a scene file.</summary>
    protected static T New<T>(Action<T>? author = null, SceneObject? on = null) where T : Component, new()
    {
        on ??= new SceneObject(typeof(T).Name);
        on.SetActive(false);
        var component = on.Add<T>();
        author?.Invoke(component);
        on.SetActive(true);
        return component;
    }

    /// <summary>The same on a rectangle, as all things on a screen have one.</summary>
    protected static T NewWidget<T>(Action<T>? author = null, SceneObject? parent = null) where T : Component, new()
    {
        var o = new SceneObject(typeof(T).Name, new RectTransform());
        o.SetParent(parent, keepWorld: false);
        return New(author, o);
    }

    /// <summary>A box; without a mass it is still.</summary>
    protected static SceneObject NewBox(string name, Vector3 at, Vector3 size, float mass = 0, bool isTrigger = false)
    {
        var o = new SceneObject(name);
        o.Transform.Position = at;
        var collider = o.Add<BoxCollider>();
        (collider.Size, collider.IsTrigger) = (size, isTrigger);
        if (mass > 0)
            o.Add<Body>().Mass = mass;
        return o;
    }

    /// <summary>Loads "Main", and waits until a run could start.</summary>
    protected static void LoadMain()
    {
        Scenes.Load("Main");
        Frames(1);
        WaitFor(() => GameManager.Instance is { CanStartGameplay: true }, "the play menu");
    }

    /// <summary>Lets somebody play so many runs, up to the menu after the last.</summary>
    protected static void Play(AutoPlayer player, int runs)
    {
        int goal = player.Runs + runs;
        for (int last = Clock.Frame + runs * 60 * 60; player.Runs < goal || GameManager.wasInGameplay;)
        {
            Assert.True(Clock.Frame < last, $"Stuck after {player.Runs} runs on {BoardManager.Instance?.CurrentBoard}");
            player.BeforeFrame();
            Loop.RunFrame();
        }
    }

    protected static void WaitFor(Func<bool> condition, string what, float seconds = 20)
    {
        for (int i = 0; i < seconds * 60; i++)
        {
            if (condition())
                return;
            Frames(1);
        }
        Assert.Fail($"Waited {seconds} s in vain for {what}");
    }
}
