/*
 * Checks the scenery and props of the side view: convoys, the weapons before the start, and things
 * that react when a car touches them. The scenes are built from bare objects by NewWeapon and
 * NewFlatBox instead of loading a level. Frames then lets the components start, clips play and
 * bodies meet, so its counts have to fit the delays, clip lengths and speeds set here.
 */
using System.Numerics;
using Hurtle.Modes.Sideview;
using Tanks;
using Tumble.Animation;
using Tumble.Objects;
using Tumble.Physics2D;
using Tumble.Time;

namespace Hurtle.Tests.Modes.Sideview;

public class SceneryTests : GameTest
{
    [Fact]
    public void A_convoy_comes_one_by_one()
    {
        var vehicles = Enumerable.Range(0, 3).Select(i => new SceneObject($"Lorry{i}").Add<ClipPlayer>()).ToList();
        // Switched off first, so that any lorry seen later was brought by the controller.
        foreach (var vehicle in vehicles)
            vehicle.Object.SetActive(false);
        New<ConvoyController>(convoy => (convoy.animations, convoy.delay) = (vehicles, 0.5f));
        int Here() => vehicles.Count(static vehicle => vehicle.Object.ActiveSelf);

        Frames(2);
        Assert.Equal(1, Here());
        // 32 frames outlast one delay of 0.5 s but not two, so exactly one more has come.
        Frames(32);
        Assert.Equal(2, Here());
        Frames(32);
        Assert.Equal(3, Here());
    }

    /// <summary>
    /// Builds a weapon whose look is a child with a renderer. The sequences are indices into the
    /// four clips, 1 for Come, 2 for Go and 3 for Strike, so the order of the names matters.
    /// </summary>
    static WeaponAnimationController NewWeapon(int index)
    {
        var o = new SceneObject($"Weapon{index}");
        var moved = new SceneObject("Look");
        moved.SetParent(o);
        moved.Add<Tumble.Drawing.MeshRenderer>();
        return New<WeaponAnimationController>(weapon =>
        {
            weapon.Object.Add<ClipPlayer>().clips = [.. ((string[])["Away", "Come", "Go", "Strike"]).Select(static name => new Clip(name) { length = 0.2f })];
            weapon.myIndex = index;
            weapon.startGameplayAdditionalDelay = 0.25f;
            (weapon.showAnimInfo.animSequence, weapon.hideAnimInfo.animSequence, weapon.shootAnimInfo.animSequence) = ([1], [2], [3]);
        }, o);
    }

    /// <summary>
    /// Asks the renderer and not the object, as a hidden weapon stays active.
    /// </summary>
    static bool IsSeen(WeaponAnimationController weapon) => weapon.Object.AllInChildren<Tumble.Drawing.Renderer>()[0].Enabled;

    [Fact]
    public void The_chosen_weapon_comes_and_strikes_as_the_run_starts()
    {
        var (glove, ball) = (NewWeapon(0), NewWeapon(1));
        // A key only chooses the weapon here; the run waits for StartGameplay.
        var keys = New<PreGameplayBoard>(static board => (board.startLevelOnButtonDown, board.useWeaponAnimationControllers) = (false, true));
        Frames(2);
        Assert.False(IsSeen(glove) || IsSeen(ball));

        keys.PreButtonAction(0);
        Assert.Equal((true, true), (glove.showed, IsSeen(glove)));

        // The glove counts as gone at once, but the ball comes only after the glove's clip of 0.2
        // s, for which 25 frames are enough.
        keys.PreButtonAction(1);
        Assert.Equal((false, false), (glove.showed, ball.showed));   // who isn't the first takes his time
        Frames(25);
        Assert.Equal((false, true), (IsSeen(glove), ball.showed));

        keys.StartGameplay();
        Frames(1);
        Assert.True(ball.Get<ClipPlayer>()!.IsPlayingClip("Strike"));
        // The board has taken over the extra delay of the chosen weapon.
        Assert.Equal(0.25f, keys.startGameplayDelay);
    }

    [Fact]
    public void Who_changes_his_mind_at_once_sees_the_weapon_that_he_chose_last()
    {
        var (glove, ball) = (NewWeapon(0), NewWeapon(1));
        var keys = New<PreGameplayBoard>(static board => (board.startLevelOnButtonDown, board.useWeaponAnimationControllers) = (false, true));
        keys.PreButtonAction(0);
        Frames(25);
        keys.PreButtonAction(1);
        Frames(6);   // the glove is still leaving
        keys.PreButtonAction(0);
        // Time for all clips to end, so that a ball still on its way from the earlier choice would
        // show up.
        Frames(60);
        Assert.Equal((true, false), (IsSeen(glove), IsSeen(ball)));
    }

    static SceneObject NewFlatBox(string name, string layer, Vector3 at, bool isTrigger = false)
    {
        var o = new SceneObject(name) { Layer = Layers.Named(layer) };
        o.Transform.Position = at;
        var collider = o.Add<BoxCollider2D>();
        (collider.Size, collider.IsTrigger) = (Vector3.One, isTrigger);
        return o;
    }

    [Fact]
    public void A_car_sets_off_props_that_are_seen_from_the_side()
    {
        var fence = NewFlatBox("Fence", "Default", default);
        fence.Add<Body2D>().UseGravity = false;
        var prop = New<KinematicRigid>(on: fence);
        Frames(2);
        Assert.True(prop.Enabled && fence.Get<Body2D>()!.IsKinematic);

        // Has the same size, place and speed as the car below; the layer sets them apart. The gap
        // of 2 m is crossed in 0.1 s, well within the frames given.
        var stone = NewFlatBox("Stone", "Default", new(-3, 0, 0)).Add<Body2D>();
        (stone.UseGravity, stone.Velocity) = (false, new(20, 0));
        Frames(20);
        Assert.True(prop.Enabled);

        var car = NewFlatBox("Car", "car2D", new(-3, 0, 0)).Add<Body2D>();
        (car.UseGravity, car.Velocity) = (false, new(20, 0));
        Frames(20);
        // Once set off, the prop has done its work: it switches itself off and leaves the fence to
        // physics.
        Assert.False(prop.Enabled || fence.Get<Body2D>()!.IsKinematic);
    }

    [Fact]
    public void A_zone_that_takes_things_away_makes_wrecks_of_parked_cars()
    {
        NewFlatBox("Zone", "Default", default, isTrigger: true).Add<TriggerDisableObject>();
        var parked = NewFlatBox("Parked", "Default", new(-3, 0, 0));
        var car = parked.Add<SceneCar2D>();
        var body = parked.Add<Body2D>();
        (body.UseGravity, body.Velocity) = (false, new(20, 0));
        Frames(20);
        // Being a wreck and being switched off are checked together, since hiding the car alone
        // isn't enough.
        Assert.Equal((true, false), (car.IsDestroyed, parked.ActiveSelf));
    }
}
