using Tumble.UI;

namespace Hurtle;

/// <summary>A value that pops up at a place, rises and fades within a third of a second of real time.</summary>
public sealed class HitPointAnim : Component
{
    /// <summary>How fast it fades, per second.</summary>
    public float speed = 4;

    /// <summary>How far it rises in a frame.</summary>
    public float translateSpeed = 5;

    /// <summary>Half its width and height: by that it stays beside the player while it rises. 0 lets it rise over him.</summary>
    public Vector2 besidePlayer;

    public UiText? txt;
    public Image? img;

    /// <summary>Where it popped up, on its anchor; it has risen since.</summary>
    public Vector2 Origin { get; private set; }

    CanvasGroup? group;
    float factor;

    protected override void OnCreated() => Init();

    void Init()
    {
        txt ??= Get<UiText>();
        group ??= Get<CanvasGroup>() ?? Object.Add<CanvasGroup>();
        group.isInteractable = group.blocksPointer = false;
    }

    /// <param name="pos">A place in the world of the canvas, or of the anchor.</param>
    public void Show(Vector2 pos, string txtVal, bool useTransformPosition, bool forceLocalPosZToMinusOne)
    {
        Init();
        if (Alive(txt))
            txt.Text = txtVal;
        Pop(pos, useTransformPosition);
        if (forceLocalPosZToMinusOne)
            Transform.LocalPosition = Transform.LocalPosition.WithZ(-1);
    }

    public void Show(Vector2 pos)
    {
        Init();
        Pop(pos, useTransformPosition: false);
    }

    void Pop(Vector2 pos, bool useTransformPosition)
    {
        if (useTransformPosition)
            Transform.Position = new Vector3(pos, 0);
        else if (Transform is RectTransform rect)
            rect.AnchoredPosition = pos;
        Origin = pos;
        factor = 1.2f;
        group!.alpha = 1;
        Object.SetActive(true);
    }

    protected override void OnFrame()
    {
        factor -= Clock.UnscaledDelta * speed;
        group!.alpha = Math.Clamp(factor, 0, 1);
        Transform.LocalPosition += Vector3.Transform(Vector3.UnitY, Transform.LocalRotation) * (translateSpeed * (factor + 0.33f));
        if (factor <= 0)
            Object.SetActive(false);
    }

    protected override void OnEnabled() => Loop.Settled += StayBeside;
    protected override void OnDisabled() => Loop.Settled -= StayBeside;

    void StayBeside()
    {
        if (besidePlayer != default && ShownSpot.Player is { } player && Transform is RectTransform rect)
            rect.AnchoredPosition = player.Beside(rect.AnchoredPosition, besidePlayer);
    }
}
