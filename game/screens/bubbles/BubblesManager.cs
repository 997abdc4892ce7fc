using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Lends bubbles to whoever has thoughts, and keeps them over their heads.</summary>
public sealed class BubblesManager : SceneSingleton<BubblesManager>
{
    /// <summary>Metres from a head's joint to where the bubble begins.</summary>
    const float AboveHead = 0.45f, BesideHead = 0.75f;

    /// <summary>Units that a bubble takes to the right, and from the canvas's top to where the highest may begin: above it stands how far he is.</summary>
    const float Width = 162, Highest = 410;

    /// <summary>Metres from which somebody is a dot: a bubble would be all that one sees of him.</summary>
    const float Far = 60;

    /// <summary>What the bubbles lie on.</summary>
    public RectTransform canvas = null!;

    public Bubble playerBubble = null!;

    /// <summary>Bubbles for everybody but the player. Who finds none free has no thoughts.</summary>
    public Bubble[] otherBubbles = [];

    /// <summary>The faces. Each goes by the end of its picture's name: "icons/emoji-wow" is "wow".</summary>
    public Picture[] emoji = [];

    readonly Dictionary<string, Picture> sprites = [];
    bool playerShowed;

    public static bool bubblesEnabled => !GameRules.Now.HasNoBubbles;

    protected override void SetUp()
    {
        foreach (var face in emoji)
            sprites[face.Name[(face.Name.LastIndexOf('-') + 1)..]] = face;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        NewCarCounterManager.SelectedCarEvent += OnCarSelected;
        BoardManager.Instance?.OnBoardShow.Add(BoardShow);
    }

    protected override void OnDestroyed()
    {
        NewCarCounterManager.SelectedCarEvent -= OnCarSelected;
        BoardManager.Instance?.OnBoardShow.Remove(BoardShow);
    }

    /// <summary>The title of the result stands where the bubbles would be.</summary>
    void BoardShow(BoardManager.Board board) =>
        (Get<CanvasGroup>() ?? Object.Add<CanvasGroup>()).alpha = board is BoardManager.Board.resultPage or BoardManager.Board.liveOps_resultPage ? 0 : 1;

    void OnCarSelected(NewCarCounterManager.CarSettings car)
    {
        if (playerShowed && NewCarCounterManager.Instance?.CarScript?.Object.InChildren<BubblePlayer>(inactiveToo: true) is { } player)
            playerBubble.Placer = player;
    }

    /// <summary>Null for a face that there is no picture of.</summary>
    public Picture? GetSprite(string name) => sprites.GetValueOrDefault(name);

    /// <param name="change">In place of what he thinks now.</param>
    public void ShowBubble(bool change, bool isPlayer, IBubblePlacer placer, Thoughts thoughts)
    {
        if (!bubblesEnabled || thoughts.Names.Length == 0 || !isPlayer && IsFar(placer))
            return;
        playerShowed |= isPlayer;
        var bubble = isPlayer ? playerBubble
            : change && Array.Find(otherBubbles, b => b.IsShowed && ReferenceEquals(b.Placer, placer)) is { } his ? his
            : Array.Find(otherBubbles, static b => !b.IsShowed);
        if (bubble is null)
            return;
        change &= isPlayer || bubble.IsShowed;
        bubble.Placer = placer;
        if (change)
            bubble.Change(thoughts);
        else
            bubble.Show(thoughts);
        Place(bubble, instant: true);
    }

    static bool IsFar(IBubblePlacer placer) =>
        placer.GetHead is { } head && Camera.Shown is { } camera && Vector3.Distance(camera.Transform.Position, head.Position) > Far;

    public void HideBubble() => playerBubble.Hide();

    protected override void OnFrame()
    {
        Place(playerBubble, instant: !GameManager.inGameplay);
        foreach (var bubble in otherBubbles)
            if (bubble.IsShowed && !Place(bubble, instant: !GameManager.inGameplay) && GameManager.inGameplay)
                bubble.Hide();
    }

    /// <returns>Whether the head can be seen.</returns>
    bool Place(Bubble bubble, bool instant)
    {
        if (!bubble.IsShowed || bubble.Placer?.GetHead is not { } head || Camera.Shown is not { } camera)
            return false;
        var view = camera.ToViewport(head.Position);
        float beside = Canvas.Margin / Canvas.Width;
        bool isSeen = view is { Z: > 0, Y: > 0 and < 1 } && view.X > -beside && view.X < 1 + beside;
        bubble.SetPosition(isSeen ? RoomBy(head, camera) : canvas.Size * 2, instant);
        return isSeen;
    }

    /// <summary>Above his head. Beside it if there is no room, or if the bubble would cover him: he hangs head down, or leaps for joy.</summary>
    Vector2 RoomBy(Transform head, Camera camera)
    {
        var above = canvas.WorldToCanvas(head.Position + AboveHead * Vector3.UnitY, camera);
        var beside = canvas.WorldToCanvas(head.Position + BesideHead * Vector3.Transform(Vector3.UnitX, camera.Transform.Rotation), camera);
        float hangs = GameManager.win || above.Y > canvas.Size.Y / 2 - Highest ? 1 : Math.Max(-Vector3.Transform(Vector3.UnitY, head.Rotation).Y, 0);
        var at = Vector2.Lerp(above, beside, hangs);
        return at with { X = Math.Min(at.X, canvas.Size.X / 2 + Canvas.Margin - Width) };
    }
}
