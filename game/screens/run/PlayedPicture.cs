using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Shows the vehicle that is played, if it comes from a list that has a picture of it.</summary>
public sealed class PlayedPicture : Component
{
    protected override void OnEnabled()
    {
        NewCarCounterManager.SelectedCarEvent += Show;
        if (NewCarCounterManager.Instance is { CarScript: not null } roster)
            Show(roster.SelectedCarSettings);
    }

    protected override void OnDisabled() => NewCarCounterManager.SelectedCarEvent -= Show;

    void Show(NewCarCounterManager.CarSettings vehicle)
    {
        if (vehicle.sprite is { } picture && Get<Image>() is { } image)
            image.picture = picture;
    }
}
