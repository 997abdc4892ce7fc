using System.Globalization;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle;

/// <summary>
/// A needle that swings over a gauge on the play menu. Where it stands as the run starts is the power of the launch; in its middle that is
/// exactly 1, which pays coins.
/// </summary>
public sealed partial class PowerIndicator : Component
{
    const float LeastPower = 0.1f;

    /// <summary>Of the launch, 0.1 to 1; the keys of a pre-launch board may give a little more. Stays from run to run.</summary>
    public static float power = 1;

    /// <summary>The power at the ends of the swing and in its middle. What lies above 1 makes the perfect hit wider.</summary>
    public float minPower = 0.5f, maxPower = 1.02f;

    public bool powerFromCurve;

    /// <summary>0 to 1 over the swing's time, in place of what follows from the angle.</summary>
    public Curve powerCurve = new();

    /// <summary>Degrees over the swing's time. At time 1 it must not be 0.</summary>
    public Curve angleCurve = new(new Key(0, -60), new Key(1, 60)) { after = Wrap.PingPong };

    /// <summary>How fast the needle swings: how much of its curves passes in a second.</summary>
    public float speed = 1;

    /// <summary>Levels have speeds of their own, by their index.</summary>
    public bool useSpeedPerLevelCurve;
    public Curve speedPerLevelCurve = new();

    public Transform? indicator;
    public UiText? powetTxt;

    /// <summary>The gauge's own slide. Its object must stay active while it is hidden.</summary>
    public GuiRectAnim? rectAnim;

    public GuiRectAnim? perfectHitRewardAnim;
    public UiText? perfectHitRewardAnimTxt;

    /// <summary>Real seconds for which it still shows after the start how hard the launch was.</summary>
    public float staysFor = 1.2f;

    /// <summary>What is gone as soon as the run starts.</summary>
    public List<SceneObject> disableImmediatelyOnGameplayStart = [];

    float t;
    int shownPercent = -1;
    bool gameplayStarted;

    /// <summary>Of the needle, in degrees.</summary>
    public float currentAngle { get; private set; }

    /// <summary>What a perfect hit pays: more the dearer the upgrades are.</summary>
    public int perfectHitCoins { get; private set; } = 100;

    protected override void OnFirstFrame()
    {
        perfectHitRewardAnim.OrNull()?.HideImmediately();
        if (!DebugController.GetDebugValue(DebugValueType.HUD_ENABLED))
        {
            rectAnim.OrNull()?.HideImmediately();
            Enabled = false;
            return;
        }
        GameManager.Instance?.OnGameplayStart.Add(OnGameplayStart);
        BoardManager.Instance?.OnBoardShow.Add(OnBoardShow);
        Come();
    }

    protected override void OnDestroyed()
    {
        GameManager.Instance?.OnGameplayStart.Remove(OnGameplayStart);
        BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);
    }

    protected override void OnFrame()
    {
        if (gameplayStarted)
            return;
        t += Clock.Delta * speed;
        currentAngle = angleCurve.At(t);
        MoveNeedle();
        if (!Alive(powetTxt))
            return;
        CalculatePower();
        ShowPower(10 * Rounding.ToInt(power * 10));
    }

    public void CalculatePower()
    {
        float end = MathF.Abs(angleCurve.At(1));
        float part = powerFromCurve ? powerCurve.At(t)
            : end == 0 ? 1 : MathF.Abs((end - MathF.Abs(angleCurve.At(t))) / end);
        power = Math.Clamp(Ease.Mix(minPower, maxPower, part), LeastPower, 1);
    }

    void ShowPower(int percent)
    {
        if (!Alive(powetTxt) || percent == shownPercent)
            return;
        shownPercent = percent;
        powetTxt.Text = percent.ToString(CultureInfo.InvariantCulture) + "%";
    }

    void OnGameplayStart()
    {
        gameplayStarted = true;
        CalculatePower();
        ShowPower(Rounding.ToInt(power * 100));
        if (power != 1)
            return;
        perfectHitCoins = 10 * Math.Max(Upgrades.DearestPrice / 40, 10);
        SetTextParameter.SetValueTxt(perfectHitRewardAnimTxt, perfectHitCoins, "+", "");
        perfectHitRewardAnim.OrNull()?.Show();
        CoinsManager.Instance?.AddCoins(perfectHitCoins, forceSave: false, withAnim: true);
    }

    void Come()
    {
        rectAnim.OrNull()?.Show();
        if (useSpeedPerLevelCurve)
            speed = speedPerLevelCurve.At(LevelSelectController.CurrentLevelIndex);
    }

    void OnBoardShow(BoardManager.Board board)
    {
        if (board == BoardManager.Board.gamePlay)
            Run(DisableIndicator());
        else if (board == BoardManager.Board.playMenu)
            Come();
        else
            rectAnim.OrNull()?.Hide();
    }

    IEnumerator DisableIndicator()
    {
        disableImmediatelyOnGameplayStart.SetActive(false);
        yield return Wait.RealSeconds(staysFor);
        rectAnim.OrNull()?.Hide();
        yield return Wait.RealSeconds(0.5f);
        perfectHitRewardAnim.OrNull()?.Hide();
    }

    internal static void Reset() => power = 1;
}
