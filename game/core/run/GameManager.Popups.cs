namespace Hurtle;

/// <summary>A popup that may be due after a run. It shows itself in a later load of "Main", once it is the next in the queue.</summary>
public interface IQueuedPopup
{
    GameManager.PopupTypeEnum QueuedAs { get; }

    /// <summary>Whether it is due now.</summary>
    bool CanShowPopup { get; }
}

/// <summary>The popups that wait for the next loads of "Main", one a load. The queue survives reloads and is never stored.</summary>
public sealed partial class GameManager
{
    /// <summary>In the order in which they queue.</summary>
    public enum PopupTypeEnum { None = 0, RateMe = 1, BonusLevel = 3, FortuneWheel = 4 }

    static readonly List<PopupTypeEnum> _ptl = [];

    /// <summary>The next one. Setting appends, unless the last one is the same; None empties the queue.</summary>
    public static PopupTypeEnum PopupType
    {
        get => _ptl.Count > 0 ? _ptl[0] : PopupTypeEnum.None;
        set
        {
            if (value == PopupTypeEnum.None)
                _ptl.Clear();
            else if (_ptl.Count == 0 || _ptl[^1] != value)
                _ptl.Add(value);
        }
    }

    public static void PopupTypeShowed(PopupTypeEnum popupType) => _ptl.Remove(popupType);

    /// <summary>Queues what is due. Every way out of a result calls it before the restart.</summary>
    public void PrepareRateMeOrInterstitial()
    {
        foreach (var popup in Find.All<IQueuedPopup>(inactiveToo: true).OrderBy(p => p.QueuedAs))
            if (popup.CanShowPopup)
                PopupType = popup.QueuedAs;
    }

    public void ClearRateMeOrInterstitial() => PopupType = PopupTypeEnum.None;
}
