namespace Hurtle.Screens;

/// <summary>Who has thoughts: a bubble follows his head.</summary>
public interface IBubblePlacer
{
    /// <summary>The first that is on, else the first; null if he has none.</summary>
    Transform? GetHead { get; }
    bool IsHead { get; }
}

/// <summary>The heads of somebody who looks different in each phase of a run.</summary>
static class Heads
{
    public static Transform? First(Transform[] heads)
    {
        foreach (var head in heads)
            if (EngineObject.Alive(head) && head.Object.ActiveInTree)
                return head;
        return heads.Length > 0 ? heads[0].OrNull() : null;
    }
}
