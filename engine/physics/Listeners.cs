using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Physics;

/// <summary>Reaches the components of an object that want to hear something. Disabled ones hear too, inactive objects don't.</summary>
static class Listeners
{
    /// <summary>Asked again before each callback: the one before may have switched off or destroyed the next.</summary>
    public static bool CanHear(Component component) => component.isCreated && !component.IsGone && component.Object.ActiveInTree;

    /// <param name="own">It and the other one meet: as soon as either is gone, nobody else hears of it. None where they part.</param>
    public static void Tell<T, TNews>(SceneObject o, TNews news, Action<T, TNews> tell, Component? own = null, Component? other = null)
        where T : class
    {
        // By index: a callback may add components.
        for (int i = 0; i < o.components.Count; i++)
        {
            if (own is { IsOn: false } || other is { IsOn: false })
                return;
            if (o.components[i] is not T listener || !CanHear(o.components[i]))
                continue;
            try
            {
                tell(listener, news);
            }
            catch (Exception e)
            {
                EngineLog.Error($"{listener.GetType().Name} failed on a touch: {e}", o);
            }
        }
    }
}
