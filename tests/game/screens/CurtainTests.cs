using Tumble.Objects;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Tests.Screens;

public class CurtainTests : GameTest
{
    [Fact]
    public void Hides_the_world_until_the_vehicle_stands_in_it_and_leaves()
    {
        Scenes.Load("Main");
        Frames(1);
        var curtain = Find.First<Curtain>()!;
        var cloth = curtain.Get<CanvasGroup>()!;
        int whole = 0;
        for (int i = 0; i < 600 && curtain.Object.ActiveSelf; i++, Frames(1))
        {
            if (cloth.alpha == 1)
                whole++;
            else
                Assert.True(NewCarCounterManager.Instance is { IsCarLoaded: true } && GameManager.Instance is { IsInited: true });
        }

        Assert.True(whole > 0);
        Assert.False(curtain.Object.ActiveSelf);
        Assert.True(GameManager.Instance!.CanStartGameplay);
    }
}
