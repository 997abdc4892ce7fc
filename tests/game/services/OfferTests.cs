/*
 * Checks two components that switch other objects on and off: one by whether the store already has
 * this version, the other by whether a video is ready. Each test builds bare scene objects, hands
 * them to the component in New's callback and reads their state once some frames or seconds have
 * passed.
 */
using System.Numerics;
using Quillfen.HyperCasual;
using Talvori.Web;
using Tumble.Objects;
using Utils.UI;

namespace Hurtle.Tests.Services;

public class OfferTests : GameTest
{
    protected override bool HasAds => true;

    [Fact]
    public void What_reviewers_see_goes_once_the_version_is_out()
    {
        var (forReviewers, forPlayers, sign) = (new SceneObject("Reviewers"), new SceneObject("Players"), new SceneObject("Sign"));
        sign.Transform.LocalScale = new Vector3(3);
        New<InReviewObjectActivator>(a =>
        {
            (a.sceneObjectToEnableIfInReview, a.sceneObjectToDisableIfInReview) = ([forReviewers], [forPlayers]);
            // The sign is at 3 before the component sees it, shrinks to 0.5 during the review and
            // must return to 3, so the component has to remember the scale it found.
            a.reviewTransform = [new() { trans = sign.Transform, inReviewScale = new Vector3(0.5f) }];
        });
        Frames(2);
        Assert.Equal((true, false, 0.5f), (forReviewers.ActiveSelf, forPlayers.ActiveSelf, sign.Transform.LocalScale.X));

        new SceneObject("Binding").Add<PomkPluginsBinding>();   // learns that the store has the version
        Seconds(1.2f);
        Assert.Equal((false, true, 3f), (forReviewers.ActiveSelf, forPlayers.ActiveSelf, sign.Transform.LocalScale.X));
    }

    [Fact]
    public void A_key_waits_for_its_video()
    {
        // Cut off before the scene loads, so that no video can arrive early and the component has
        // to begin in its loading state.
        Internet.IsOffline = true;
        LoadMain();
        WaitFor(() => POMKIT.initializationComplete, "the ads");
        var (loading, ready) = (new SceneObject("Loading"), new SceneObject("Ready"));
        New<VideoContentEnabler>(v =>
        {
            (v.videoType, v.showOnActivateDeactivate) = (PomkPluginsBinding.BonusType.fortune_Wheel, true);
            (v.videoContents, v.hideWhenLoading) = ([loading], [ready]);
        });
        Seconds(1);
        Assert.Equal((true, false), (loading.ActiveSelf, ready.ActiveSelf));
        Internet.IsOffline = false;
        WaitFor(() => ready.ActiveSelf, "a film");
        Assert.False(loading.ActiveSelf);
    }
}
