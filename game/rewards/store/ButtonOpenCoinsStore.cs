/*
 * Leads from a button to CoinsStorePanel and mirrors on its badge the count that the panel raises
 * through a static event.
 */
using System.Globalization;
using Tumble.UI;

namespace Hurtle.Rewards;

/// <summary>Opens the coins store; a badge can say how many offers wait there. Not there in a game without the store.</summary>
public sealed class ButtonOpenCoinsStore : Component
{
    public SceneObject? notificationContent;
    public UiText? notificationCountText;

    protected override void OnCreated()
    {
        if (!CoinsStorePanel.IsInstanceExists)
        {
            // Leaves before anything is subscribed; the removal in OnDestroyed then finds no
            // handler and does nothing.
            Object.SetActive(false);
            return;
        }
        Get<Button>()?.clicked.Add(Clicked);
        // The event doesn't repeat its last count to a new listener, so the badge starts hidden at
        // 0 until the next raise.
        NotificationDotChanged(0);
        CoinsStorePanel.NotificationDotChangedEvent += NotificationDotChanged;
    }

    protected override void OnDestroyed() => CoinsStorePanel.NotificationDotChangedEvent -= NotificationDotChanged;

    public void NotificationDotChanged(int count)
    {
        notificationContent.OrNull()?.SetActive(count > 0);
        if (Alive(notificationCountText))
            notificationCountText.Text = count.ToString(CultureInfo.InvariantCulture);
    }

    public void Clicked()
    {
        Core.Audio?.Play("Button_Click");
        CoinsStorePanel.Instance?.ShowStore(addDelay: false);
    }
}
