using System.Numerics;
using Tumble.Objects;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Desktop.Keyboard;

/// <summary>
/// What Enter presses, for who plays by keys. A board marks what one most likely wants there, and the player takes the mark on from that, until
/// something new suggests itself.
/// Who uses the mouse never sees it.
/// </summary>
sealed class KeyMark
{
    /// <summary>Real seconds between two looks at what there is, and in which a press was still meant for what was marked before.</summary>
    const float Pause = 0.1f, Rest = 0.3f;

    readonly List<Pressable> all = [];
    MarkRing? ring;
    Pressable? suggested;
    float lookedAt, markedAt;
    bool isMoved;

    /// <summary>Null where nothing suggests itself, until the player moves the mark.</summary>
    public Pressable? Marked { get; private set; }

    /// <summary>The player uses keys, so one is marked.</summary>
    public bool IsShown { get; private set; }

    /// <summary>The mark has been there long enough for a press to be meant for its key.</summary>
    public bool IsSettled => isMoved || Clock.Real >= markedAt + Rest;

    public bool HasChoice => all.Count > 0;

    public void Show()
    {
        IsShown = true;
        if (!EngineObject.Alive(ring))
            ring = MarkRing.Make(this);
    }

    public void Hide() => IsShown = isMoved = false;

    /// <summary>Takes the mark back to the key that suggests itself.</summary>
    public void Forget()
    {
        isMoved = false;
        Look();
    }

    /// <param name="isRow">To another row, and not to the next one in the order of reading.</param>
    public void Go(bool back, bool isRow)
    {
        Look();
        isMoved |= Marked is not null;
        bool wasShown = IsShown;
        Show();
        if (isMoved && !wasShown)
            return;   // first one sees where it is
        if (isRow && PlainList() is { } plain && plain.Page(back))
            return;
        var order = new ReadingOrder();
        Mark(Marked is null && !back ? First(order) : isRow ? order.Below(Marked, back) : order.Next(Marked, back));
        isMoved = Marked is not null;
        if (Marked is { List: { } list } there)
            list.Reveal(there.Shape);
    }

    /// <summary>One that is there to be read: nothing in it can be marked.</summary>
    ScrollView? PlainList() => Find.All<ScrollView>().Find(list => EventSystem.UiAt(list.Area.Centre)?.InParents<ScrollView>() == list && !all.Exists(one => one.List == list));

    /// <summary>Not the way back: Escape goes there.</summary>
    static Pressable? First(ReadingOrder order)
    {
        foreach (var one in order.All)
            if (one.Object.Get<BackButtonHandler>() is null)
                return one;
        return order.Next(null, back: false);
    }

    /// <summary>Looks again what there is to press. To be called now and then while the mark is shown.</summary>
    public void Update()
    {
        if (Clock.Real >= lookedAt + Pause)
            Look();
    }

    /// <summary>
    /// Keeps the mark where the player has put it as long as that can be seen and nothing new suggests itself, and else puts it where it does.
    /// </summary>
    public void Look()
    {
        lookedAt = Clock.Real;
        Pressable.FindAll(all);
        var likely = Likely();
        bool isNew = likely is not null && likely != suggested;
        suggested = likely ?? suggested;
        if (isMoved && !isNew && Marked is { } own && EngineObject.Alive(own.Object) && own.Object.ActiveInTree && (own.Place is not null || all.Contains(own)))
            return;
        isMoved = false;
        Mark(likely);
    }

    void Mark(Pressable? there)
    {
        if (there != Marked)
            markedAt = Clock.Real;
        Marked = there;
    }

    /// <summary>
    /// What a lesson points at, the green key, what was chosen from a list, or what is there to be pressed during a run. Outside a run it may also
    /// be the way back, but not the cross of a film: that has no key's face.
    /// </summary>
    Pressable? Likely()
    {
        for (int i = 0; i < PointsAtKey.Shown.Count; i++)
            if (PointsAtKey.Shown[i] is { IsCovered: false } pointer && Nearest(pointer.Tip) is { } wanted)
                return wanted;
        foreach (var one in all)
            if (KeyOf(one) is { role: KeyRole.Green })
                return one;
        foreach (var one in all)
            if (one.Object.Get<Panel>() is { isChosen: true } || GameRun.Now.IsOn && IsUnderThumb(one))
                return one;
        if (!GameRun.Now.IsOn)
            foreach (var one in all)
                if (KeyOf(one) is not null && one.Object.Get<BackButtonHandler>() is not null)
                    return one;
        return null;
    }

    Pressable? Nearest(Vector2 place)
    {
        var (nearest, least) = (default(Pressable?), 200f);
        foreach (var one in all)
            if (one.Shape.Area.DistanceTo(place) is var distance && distance < least)
                (nearest, least) = (one, distance);
        return nearest;
    }

    /// <summary>There a run has nothing but what it needs.</summary>
    static bool IsUnderThumb(in Pressable one) => one.IsKey && one.Shape.Area.Max.Y < AutoPlayer.Thumb.Y;

    static KeyFace? KeyOf(in Pressable one) => one.IsGround ? one.Shape.Object.Get<KeyFace>() : one.Object.Get<Button>()?.face;
}
