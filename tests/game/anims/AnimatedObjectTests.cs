/*
 * Runs AnimatedObject through its life: playing, turning round, restarting from its own end event,
 * leading children, blasting bodies and fading pictures. Most tests build on NewSlide, a slide
 * along x whose place can be worked out from the time passed, and read it with X. Time moves just
 * when a test calls Seconds or Frames, so each check stands at a known point of the curve. The
 * last test drives a slide through AnimatedObjectStateEnabler, which starts and stops it as boards
 * change.
 */
using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Drawing;
using Tumble.Physics;
using Tumble.Physics2D;
using Tumble.UI;

namespace Hurtle.Tests.Anims;

public class AnimatedObjectTests : GameTest
{
    /// <summary>
    /// The object stands at x = 10 before the component is added, so an animation that ignored the
    /// starting place and moved from zero would be noticed.
    /// </summary>
    static AnimatedObject NewAnimation(Action<AnimatedObject> author)
    {
        var o = new SceneObject("Thing");
        o.Transform.LocalPosition = new Vector3(10, 0, 0);
        return New(author, o);
    }

    /// <summary>
    /// The curve is added to the starting place: from 0 to 20 in 2 seconds, so 10 units a second. A
    /// caller's own settings come last and can override these.
    /// </summary>
    static AnimatedObject NewSlide(Action<AnimatedObject>? author = null) => NewAnimation(a =>
    {
        a.usePosition = true;
        a.xPositionCurveAdd = Curve.Linear(0, 0, 2, 20);
        author?.Invoke(a);
    });

    /// <summary>
    /// The way travelled, without the 10 at which NewAnimation places the object.
    /// </summary>
    static float X(AnimatedObject anim) => anim.Transform.LocalPosition.X - 10;

    [Fact]
    public void It_plays_to_its_end_and_tells()
    {
        var told = new List<string>();
        var slide = NewSlide();
        slide.OnAnimationStartEvent.Add(() => told.Add("start"));
        slide.OnAnimationEndEvent.Add(() => told.Add("end"));

        slide.Enable();
        Seconds(1);
        Assert.Equal(10, X(slide), 0.01f);
        // 2.1 seconds in all, just past the curve's end, so the place must be exactly 20 and not a
        // frame short of it or beyond.
        Seconds(1.1f);

        Assert.Equal((20f, false), (X(slide), slide.isAnimating));
        Assert.Equal(["start", "end"], told);
    }

    [Fact]
    public void Turning_round_goes_on_from_the_same_place()
    {
        var slide = NewSlide();
        slide.Enable();
        Seconds(0.5f);
        float before = X(slide);

        slide.EnableRewers();
        Frames(1);
        // One frame back at 10 units a second is 10 / 60. A reversal that began at the curve's end
        // would jump to about 20 instead.
        Assert.Equal(before - 10 / 60f, X(slide), 0.01f);
        Seconds(1.6f);

        Assert.Equal((0f, false), (X(slide), slide.isAnimating));
    }

    [Fact]
    public void Its_end_may_start_it_anew()
    {
        var slide = NewSlide();
        slide.OnAnimationEndEvent.Add(slide.EnableRewers);
        slide.Enable();

        // After 2 seconds the end event turns the slide round, so at 2.5 it is half a second into
        // its way back. Finishing the first run must not switch off the one its handler has just
        // started. At 4.5 it has been home for half a second.
        Seconds(2.5f);
        Assert.Equal((true, true), (slide.isAnimating, slide.isReversing));
        Seconds(2);
        Assert.Equal((0f, false), (X(slide), slide.isAnimating));
    }

    /// <summary>
    /// The hidden object is inactive when its animation is added, so that has never been awake when
    /// the parent passes the start position on. It must stay at 10; moved to zero, X would be -10.
    /// </summary>
    [Fact]
    public void A_child_that_was_never_shown_keeps_its_place()
    {
        var late = new SceneObject("Late");
        late.SetActive(false);
        late.Transform.LocalPosition = new Vector3(10, 0, 0);
        var hidden = late.Add<AnimatedObject>();
        (hidden.usePosition, hidden.useAlpha) = (true, true);

        NewSlide(a => a.animsToEnableDisable.Add(hidden)).SetStartPosition();

        Assert.Equal(0, X(hidden));
    }

    [Fact]
    public void Children_start_and_stop_with_it()
    {
        var child = NewSlide();
        var parent = NewSlide(a => a.animsToEnableDisable.Add(child));

        parent.Enable();
        Seconds(0.5f);
        Assert.Equal(X(parent), X(child), 0.001f);
        // Called halfway through the slide: the child has to jump to the end together with its
        // parent.
        parent.SetEndPosition();
        Assert.Equal((20f, 20f), (X(parent), X(child)));
    }

    [Fact]
    public void A_blast_frees_what_was_held_once()
    {
        var crate = new SceneObject("Crate");
        crate.Transform.Position = new Vector3(3, 0, 0);
        crate.Add<BoxCollider>();
        var body = crate.Add<Body>();
        (body.IsKinematic, body.UseGravity) = (true, false);
        var blast = NewAnimation(a => (a.useExplosionState, a.explosionPositionObject, a.explosionForce) = (true, new SceneObject("Bomb").Transform, 1000));
        blast.explosionThrowObjects.Add(body);

        blast.Enable();
        // The body is still held at 0.45 seconds and thrown by 0.65. It lies at x = 3 and the bomb
        // at zero, so it flies towards positive x.
        Seconds(0.45f);
        Assert.True(body.IsKinematic);
        Seconds(0.2f);
        float speed = body.Velocity.X;
        Assert.True(speed > 5);
        Seconds(1);
        // With gravity off, a single push leaves the speed as it was. A force repeated each frame
        // would have raised it within this second.
        Assert.Equal(speed, body.Velocity.X, 0.5f);
    }

    [Fact]
    public void In_the_plane_a_blast_throws_what_lies_away_from_it()
    {
        var body = new SceneObject("Crate").Add<Body2D>();
        body.Transform.Position = new Vector3(2, 0, 0);
        (body.Mass, body.IsKinematic) = (10, true);
        var blast = NewAnimation(a => (a.useExplosionState, a.explosionPositionObject, a.explosionForce) = (true, new SceneObject("Bomb").Transform, 50));
        blast.explosionThrowObjects2D.Add(body);

        blast.Enable();
        Seconds(0.6f);

        // The expected speed fits force times offset over mass: 50 * 2 / 10 = 10.
        Assert.Equal(10, body.Velocity.X, 0.5f);
    }

    [Fact]
    public void In_the_world_it_fades_sprites_and_texts()
    {
        var sign = new SceneObject("Sign");
        var (picture, text) = (sign.Add<Sprite>(), sign.Add<WorldText>());
        picture.colour = Colour.Parse("FF0000");
        var fade = NewAnimation(a => (a.useAlpha, a.spriteRenderersParent, a.alphaCurve) = (true, sign.Transform, Curve.Linear(0, 1, 1, 0)));

        // Sets the moment directly, without running a frame. The curve falls from 1 to 0 in a
        // second, so at 0.75 the alpha is 0.25, while the red of the sprite stays 1.
        fade.SetAnimation(0.75f);

        Assert.Equal((1f, 0.25f, 0.25f), (picture.colour.R, picture.colour.A, text.Colour.A));
        // Sprites and texts carry their own alpha, so no CanvasGroup may be added for them.
        Assert.Null(fade.Get<CanvasGroup>());
    }

    [Fact]
    public void Who_comes_back_to_a_screen_in_time_finds_it_playing()
    {
        new SceneObject("Boards").Add<BoardManager>();
        // It loops because the last check comes 2.6 seconds in: a slide of 2 seconds would have
        // ended by then without the enabler's doing.
        var slide = NewSlide(a => a.loop = true);
        var enabler = New<AnimatedObjectStateEnabler>(e =>
        {
            (e.anims, e.enableOnBoards) = ([slide], [BoardManager.Board.playMenu]);
            (e.disableAnim, e.disableDelay) = (true, 1);
        });

        enabler.OnBoardShow(BoardManager.Board.playMenu);
        enabler.OnBoardShow(BoardManager.Board.settings);
        Seconds(0.5f);
        // Back after 0.5 of the 1 second of delay, so the pending stop has to be dropped. The
        // check a second later lies past the moment it would have struck.
        enabler.OnBoardShow(BoardManager.Board.playMenu);
        Seconds(1);
        Assert.True(slide.isAnimating);

        enabler.OnBoardShow(BoardManager.Board.settings);
        Seconds(1.1f);
        Assert.False(slide.isAnimating);
    }
}
