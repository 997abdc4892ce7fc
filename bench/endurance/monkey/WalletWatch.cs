namespace Hurtle.Bench;

/// <summary>No run is paid twice, and no coin is lost as the scene is loaded anew.</summary>
sealed class WalletWatch
{
    readonly Faults faults;

    /// <summary>Coins in the usual career, and in the harder one.</summary>
    readonly uint[] balances = new uint[2];
    int paid;

    public WalletWatch(Faults faults)
    {
        this.faults = faults;
        CoinsManager.CoinsChangedEvent += Count;
        Report.Written += Note;
    }

    /// <summary>The result has told its coins, and the player hasn't taken them yet.</summary>
    public bool IsCounted { get; private set; }

    /// <summary>A new scene's wallet announces what it has as a rise from nothing.</summary>
    void Count(uint before, uint after)
    {
        ref uint balance = ref balances[ExtremeModeController.IsExtreme ? 1 : 0];
        if (before != balance && (before, after) != (0, balance))
            faults.Add($"A wallet has {after} coins, but the last one had {balance}");
        balance = after;
    }

    void Note(string what, ReadOnlySpan<(string Name, object? Value)> values)
    {
        bool isPaid = what is "RESULT_GET" or "LIVE_OPS_RESULT_GET";
        if (isPaid || what == "Payout")
            IsCounted = !isPaid;
        if (what == "OnGameplayStart")
            paid = 0;
        else if (isPaid && ++paid > 1)
            faults.Add("A run was paid twice");
    }
}
