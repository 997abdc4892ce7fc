using Tumble.UI;

namespace Hurtle.Rewards;

/// <summary>Says what the store has just paid.</summary>
public sealed partial class CoinsStorePanel
{
    public AnimatedObject? notifAnim;
    public UiText? notifRewardTxt;

    /// <summary>Holds the notice from the start on: over all that may cover the store by the time it pays.</summary>
    public Transform? notifReparentTrans;

    void PlaceNotice()
    {
        if (Alive(notifAnim) && Alive(notifReparentTrans))
            notifAnim.Object.SetParent(notifReparentTrans.Object, keepWorld: false);
    }

    public void ShowRewardNotif(int reward)
    {
        if (!Alive(notifAnim) || !Alive(notifRewardTxt))
            return;
        notifRewardTxt.Text = Sum(reward);
        notifAnim.Enable();
    }
}
