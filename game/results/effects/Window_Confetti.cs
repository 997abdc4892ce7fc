using Tumble.UI;

namespace Hurtle.Results;

/// <summary>
/// Paper that rains over its whole rectangle, and over what a wide window shows beside it: dense at first, then thinner. Pieces are used again.
/// </summary>
public sealed class Window_Confetti : Component
{
    /// <summary>The piece of confetti that is copied for all others.</summary>
    public Graphic pfConfetti = null!;
    public Colour[] colorArray = [Colour.White];

    /// <summary>Seconds after which more pieces come.</summary>
    public float SPAWN_TIMER_MAX = 0.033f;

    /// <summary>So many pieces are in the air at the most.</summary>
    public int SPAWN_COUNT_MAX = 300;

    /// <summary>Smallest and largest factor on a piece's size.</summary>
    public Vector2 SIZE_RANGE = new(0.8f, 1.2f);

    /// <summary>Not the game's own dice: the window's shape mustn't change how later runs go.</summary>
    static readonly DiceCup besideDice = new();

    readonly List<Confetti> pool = [], beside = [];
    float spawnTimer, moveSpeedMultiplier = 6, owed;
    bool isEmitting;

    RectTransform Window => (RectTransform)Transform;

    protected override void OnCreated()
    {
        pfConfetti.Object.SetActive(false);
        for (int i = 0; i < SPAWN_COUNT_MAX; i++)
            pool.Add(new Confetti(pfConfetti.Object.Clone(Object)));
        Enabled = isEmitting;
    }

    /// <param name="duration">Seconds of game time. Ignored while a shower goes on.</param>
    public void Show(float duration)
    {
        if (isEmitting)
            return;
        while (beside.Count < SPAWN_COUNT_MAX * MoreRoom)
            beside.Add(new Confetti(pfConfetti.Object.Clone(Object)));
        isEmitting = Enabled = true;
        Later(StopEmitting, duration);
    }

    /// <summary>How many times as wide as the canvas all is that lies beside it.</summary>
    static float MoreRoom => 2 * Canvas.Margin / Canvas.Width;

    void StopEmitting() => isEmitting = false;

    protected override void OnFrame()
    {
        bool isAnyInAir = false;
        foreach (var piece in pool)
            isAnyInAir |= piece.Fall();
        foreach (var piece in beside)
            isAnyInAir |= piece.Fall();
        if (isEmitting)
        {
            spawnTimer -= Clock.Delta;
            if (spawnTimer <= 0)
            {
                spawnTimer += SPAWN_TIMER_MAX;
                for (int i = Rounding.Ceiling(moveSpeedMultiplier); i > 0; i--)
                {
                    Spawn();
                    for (owed += MoreRoom; owed >= 1; owed--)
                        SpawnBeside();
                }
            }
        }
        else if (!isAnyInAir)
            Enabled = false;
        moveSpeedMultiplier = Calm(moveSpeedMultiplier, 2);
    }

    void Spawn()
    {
        foreach (var piece in pool)
            if (!piece.used)
            {
                piece.Start(Window.Size, moveSpeedMultiplier, SIZE_RANGE, colorArray, Dice.Game);
                return;
            }
    }

    void SpawnBeside()
    {
        if (beside.Find(static p => !p.used) is not { } piece)
            return;
        piece.Start(Window.Size, moveSpeedMultiplier, SIZE_RANGE, colorArray, besideDice);
        MoveBeside(piece);
    }

    static void MoveBeside(Confetti piece)
    {
        float away = Canvas.Width / 2 + besideDice.Real(0, Canvas.Margin);
        piece.MoveTo(besideDice.Chance(0.5f) ? -away : away);
    }

    /// <summary>From a burst to the usual speed.</summary>
    static float Calm(float multiplier, float rate) =>
        multiplier > 1 ? MathF.Max(1, multiplier + (0.95f - multiplier) * Math.Clamp(rate * Clock.Delta, 0, 1)) : multiplier;

    /// <summary>One piece of paper.</summary>
    sealed class Confetti(SceneObject o)
    {
        readonly RectTransform rect = (RectTransform)o.Transform;
        readonly Graphic paper = o.Get<Graphic>()!;
        float eulerSpeed, fallSpeed, minimumY, moveSpeedMultiplier, angle;

        public bool used;

        public void Start(Vector2 window, float multiplier, Vector2 sizes, Colour[] colours, DiceCup dice)
        {
            used = true;
            rect.SizeDelta *= dice.Real(sizes.X, sizes.Y);
            paper.colour = dice.Pick(colours);
            rect.AnchoredPosition = new Vector2(dice.Real(-0.5f, 0.5f) * window.X, window.Y / 2);
            minimumY = -window.Y / 2;
            moveSpeedMultiplier = multiplier;
            angle = dice.Real(0, 360);
            eulerSpeed = dice.Real(100, 200) * (dice.Chance(0.5f) ? 1 : -1);
            fallSpeed = dice.Real(300, 450);
            o.SetActive(true);
        }

        public void MoveTo(float x) => rect.AnchoredPosition = rect.AnchoredPosition with { X = x };

        /// <summary>Tells whether it is in the air.</summary>
        public bool Fall()
        {
            if (!used)
                return false;
            rect.AnchoredPosition -= new Vector2(0, fallSpeed * moveSpeedMultiplier * Clock.Delta);
            moveSpeedMultiplier = Calm(moveSpeedMultiplier, 2.5f);
            angle += eulerSpeed * Clock.Delta;
            rect.LocalEuler = new Vector3(0, 0, angle);
            if (rect.AnchoredPosition.Y >= minimumY)
                return true;
            used = false;
            o.SetActive(false);
            return false;
        }
    }
}
