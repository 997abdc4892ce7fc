namespace Hurtle.Services;

/// <summary>Tells for a few seconds that there is no network, when the player asks for a video. There is nothing to press.</summary>
public sealed class OfflineNote : SceneSingleton<OfflineNote>
{
    /// <summary>How long the note stays, in real seconds.</summary>
    public float seconds = 3;

    GuiRectAnim? plate;

    protected override void SetUp()
    {
        plate = Get<GuiRectAnim>();
        plate?.HideImmediately();
    }

    public void Show()
    {
        plate?.Show();
        Stop(nameof(HideLater));
        Run(HideLater());
    }

    IEnumerator HideLater()
    {
        yield return Wait.RealSeconds(seconds);
        plate?.Hide();
    }
}
