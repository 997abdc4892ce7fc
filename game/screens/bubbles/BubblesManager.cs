using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Lends bubbles to whoever has thoughts, and keeps them over their heads.</summary>
public sealed class BubblesManager : SceneSingleton<BubblesManager>
{
    /// <summary>Units from the canvas's top and sides that bubbles leave free: above stands how far he is.</summary>
    const float FreeAbove = 245, FreeAside = 12;

    /// <summary>How far his head has to point to a side for a new bubble to come there.</summary>
    const float Leans = 0.3f;

    /// <summary>Metres from which somebody is a dot: a bubble would be all that one sees of him.</summary>
    const float Far = 60;

    /// <summary>What the bubbles lie on.</summary>
    public RectTransform canvas = null!;

    public Bubble playerBubble = null!;

    /// <summary>Bubbles for everybody but the player. Who finds none free has no thoughts.</summary>
    public Bubble[] otherBubbles = [];

    /// <summary>Something at the right edge that bubbles leave free while it is on.</summary>
    public RectTransform? leavesFree;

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
        Loop.Settled += PlaceAll;
    }

    protected override void OnDestroyed()
    {
        NewCarCounterManager.SelectedCarEvent -= OnCarSelected;
        BoardManager.Instance?.OnBoardShow.Remove(BoardShow);
        Loop.Settled -= PlaceAll;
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
    }

    static bool IsFar(IBubblePlacer placer) =>
        placer.GetHead is { } head && Camera.Shown is { } camera && Vector3.Distance(camera.Transform.Position, head.Position) > Far;

    public void HideBubble() => playerBubble.Hide();

    void PlaceAll()
    {
        Place(playerBubble, instant: !GameManager.inGameplay);
        foreach (var bubble in otherBubbles)
            if (bubble.IsShowed && !Place(bubble, instant: !GameManager.inGameplay) && GameManager.inGameplay)
                bubble.Hide();
    }

    /// <returns>Whether the head can be seen.</returns>
    bool Place(Bubble bubble, bool instant)
    {
        if (!bubble.IsSeen || bubble.Placer?.GetHead is not { } head || Camera.Shown is not { } camera)
            return false;
        var view = camera.ToViewport(head.Position);
        float beside = Canvas.Margin / Canvas.Width;
        bool isSeen = view is { Z: > 0, Y: > 0 and < 1 } && view.X > -beside && view.X < 1 + beside;
        var spot = isSeen ? ShownSpot.OfHead(head, canvas, camera) : default;
        bubble.PutAt(isSeen ? RoomBy(spot, head, camera, bubble.Place) : null, spot, instant);
        return isSeen;
    }

    /// <summary>Beside his head, away from his body; it stays on its side as long as there is room. Null if he fills the picture.</summary>
    BubblePlace? RoomBy(in ShownSpot spot, Transform head, Camera camera, BubblePlace? before)
    {
        var up = Vector3.Transform(Vector3.UnitY, head.Rotation);
        var crown = new Vector2(Vector3.Dot(up, Vector3.Transform(Vector3.UnitX, camera.Transform.Rotation)), Vector3.Dot(up, camera.Transform.Up));
        bool isLeft = before?.IsLeft ?? crown.X < -Leans;
        return BubblePlace.Near(spot, crown, isLeft, Room(isLeft)) ?? BubblePlace.Near(spot, crown, !isLeft, Room(!isLeft));
    }

    /// <summary>From the canvas's middle up, and to a side.</summary>
    Vector2 Room(bool isLeft)
    {
        var room = canvas.Size / 2 + new Vector2(Canvas.Margin, 0);
        if (!isLeft && Alive(leavesFree) && leavesFree.Object.ActiveInTree)
            room.X = MathF.Min(room.X, canvas.ToLocal(new(leavesFree.Area.X, 0, 0)).X);
        return room - new Vector2(FreeAside, FreeAbove);
    }
}
