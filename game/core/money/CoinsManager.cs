using System.Globalization;
using Hurtle.Rewards;

namespace Hurtle;

/// <summary>
/// The player's coins: kept, shown in every counter, earned and spent. What is earned without saving can be spent at once and is kept
/// a second later, at the latest when the scene goes.
/// </summary>
public sealed partial class CoinsManager : SceneSingleton<CoinsManager>
{
    public delegate void CoinsChangedDelegate(uint oldValue, uint newValue);

    /// <summary>Raised after every earning and spending.</summary>
    public static event CoinsChangedDelegate? CoinsChangedEvent;

    static bool allowToOpenCoinsStore = true;

    /// <summary>Whether a press on what is too dear leads to the coins store: once a process, and not for newcomers.</summary>
    public static bool AllowToOpenCoinsStore
    {
        get => allowToOpenCoinsStore && !PomkPluginsBinding.isInReview && GameManager.Instance is { AttemptsCounter: >= 3 };
        set => allowToOpenCoinsStore = value;
    }

    /// <summary>An animation that plays when something is too dear.</summary>
    public AnimatedObject? dontEnoughCoinsAnim;

    /// <summary>"-N" beside the counter, and "+N" for who pays out in sight.</summary>
    public HitPointAnim? spendCoinsAnim, addCoinsAnim;

    uint shown, kept;
    bool isRead;

    /// <summary>What the counters show and purchases are paid from.</summary>
    public uint Coins => shown;

    /// <summary>So many times those coins, as far as a wallet can hold them: what a key promises is what it pays.</summary>
    public static uint Times(int factor, int coins) => (uint)Math.Min((long)factor * coins, uint.MaxValue);

    static string Key => ExtremeModeController.KeyOf("coinsValueString");
    static string LegacyKey => ExtremeModeController.KeyOf("coinsValue");

    /// <summary>The coins that the player has, as they are stored.</summary>
    public uint CoinValue
    {
        get
        {
            ReadCoinValue();
            return kept;
        }
        set
        {
            ReadCoinValue();
            if (value == kept)
                return;
            kept = value;
            Prefs.SetString(Key, value.ToString(CultureInfo.InvariantCulture));
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Core.Localization is { } texts)
            texts.LanguageChanged += ShowCounters;
    }

    protected override void OnDestroyed()
    {
        if (Core.Localization is { } texts)
            texts.LanguageChanged -= ShowCounters;
        Save();
    }

    protected override void OnAppPaused(bool paused)
    {
        if (paused)
            Save();
    }

    protected override void OnAppQuit() => Save();

    protected override void SetUp()
    {
        ShowAirCoinsValue();
        AddCoins(CoinValue, forceSave: true, withAnim: true);
        if (Owed > 0)
            AddCoins((uint)Owed, forceSave: true, withAnim: true);
        Owed = 0;
        if (DebugController.GetDebugValue(DebugValueType.MARKETING_BUILD) && CoinValue <= 999_999)
            AddCoins(10_000_000, forceSave: true, withAnim: true);
    }

    public void ReadCoinValue()
    {
        if (isRead)
            return;
        isRead = true;
        string text = Prefs.GetString(Key);
        if (uint.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out kept))
            return;
        int legacy = Prefs.GetInt(LegacyKey);
        kept = unchecked((uint)legacy);   // large balances were stored with a sign
        if (text.Length > 0)
            EngineLog.Error($"The stored balance \"{text}\" is no number; the older one counts: {kept}");
        else if (legacy < 0)
            Prefs.SetString(Key, kept.ToString(CultureInfo.InvariantCulture));
    }

    public void AddCoins(int val, bool forceSave, bool withAnim)
    {
        if (val >= 0)
            AddCoins((uint)val, forceSave, withAnim);
    }

    public void AddCoins(uint val, bool forceSave, bool withAnim)
    {
        uint old = shown;
        shown = (uint)Math.Min((ulong)shown + val, uint.MaxValue);
        ShowCounters();
        if (withAnim)
            PopCounters();
        if (forceSave)
            CoinValue = shown;
        else
            Later(Save, 1);
        TellChange(old);
    }

    public void SpendCoins(int val)
    {
        if (val >= 0)
            SpendCoins((uint)val);
    }

    public void SpendCoins(uint val)
    {
        uint old = shown;
        if (shown < val)
            EngineLog.Error("COINS VALUE ABOVE MIN! SET 0!");
        shown = shown < val ? 0 : shown - val;
        ShowCounters();
        CoinValue = shown;
        spendCoinsAnim.OrNull()?.Show(CounterPosition(), "-" + val.ToString(CultureInfo.InvariantCulture), useTransformPosition: true, forceLocalPosZToMinusOne: true);
        TellChange(old);
    }

    /// <summary>All hear the same two numbers, also if one of them pays or earns at once.</summary>
    void TellChange(uint old)
    {
        uint now = shown;
        Events.Each(CoinsChangedEvent, h => h(old, now));
    }

    /// <param name="openShopStore">Leads to the coins store, if that may open by itself.</param>
    public bool HasCoins(int val, bool showAnimIfFalse = false, bool openShopStore = false)
    {
        if (shown >= (long)val)
            return true;
        if (showAnimIfFalse)
            PlayDontEnoughCoinsAnim();
        if (openShopStore && AllowToOpenCoinsStore && CoinsStorePanel.Instance is { } store)
        {
            AllowToOpenCoinsStore = false;
            store.ShowStore(addDelay: showAnimIfFalse);
        }
        return false;
    }

    public void Save() => CoinValue = shown;

    public void PlayDontEnoughCoinsAnim() => dontEnoughCoinsAnim.OrNull()?.Enable();

    /// <summary>Starts anew with the balance of the present mode.</summary>
    public void RefreshCounter()
    {
        shown = kept = 0;
        isRead = false;
        SetUp();
    }

    public void DoubleCoins()
    {
        if (DebugController.GetDebugValue(DebugValueType.MARKETING_BUILD))
            AddCoins(unchecked((int)shown), forceSave: true, withAnim: true);
    }

    internal static void Reset()
    {
        CoinsChangedEvent = null;
        allowToOpenCoinsStore = true;
    }
}
