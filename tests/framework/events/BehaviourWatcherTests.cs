/*
 * Switches a watched object off and on and then destroys it, to check which events
 * BehaviourWatcher raises and in which order.
 */
using Tumble.Objects;

namespace Talvori.Tests.Happenings;

public class BehaviourWatcherTests : FrameworkTest
{
    [Fact]
    public void A_watcher_tells_what_becomes_of_its_object()
    {
        var log = new List<string>();
        var watcher = new SceneObject().Add<BehaviourWatcher>();
        watcher.Enabled += () => log.Add("on");
        watcher.Disabled += () => log.Add("off");
        watcher.Destroyed += () => log.Add("gone");
        watcher.Object.SetActive(false);
        watcher.Object.SetActive(true);
        EngineObject.Destroy(watcher.Object);
        // Destroying an active object raises Disabled before Destroyed; the frame gives the
        // destruction time to finish.
        Frames(1);
        Assert.Equal(["off", "on", "off", "gone"], log);
    }
}
