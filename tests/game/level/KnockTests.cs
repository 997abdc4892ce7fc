/*
 * Checks walls, wagon parts and mines that react to a visitor, scenery that moves past in a loop,
 * and objects that depend on the round. The visitors are weightless boxes sent in at 20 m/s, and
 * the reaction is read from the bodies around: whether they turn from kinematic to free, lose
 * their parent or gain speed. Whether a run is on is set directly in GameManager.inGameplay,
 * without starting a game.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Level;

/// <summary>Things that break, drop or blow up when something comes, and scenery that goes past.</summary>
public class KnockTests : GameTest
{
    /// <summary>
    /// Without gravity the visitor flies straight at its target, although there is no floor under
    /// it.
    /// </summary>
    static SceneObject Visitor(Vector3 at)
    {
        var o = NewBox("Visitor", at, Vector3.One, mass: 5);
        o.Get<Body>()!.UseGravity = false;
        return o;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_wall_breaks_only_for_what_is_marked(bool isMarked)
    {
        var wall = NewBox("Wall", default, new(4, 4, 1));
        var piece = NewBox("Piece", new(0, 1, 0), Vector3.One, mass: 1);
        // Held fast at first, so that the wall's breaking shows as the piece becoming free.
        piece.Get<Body>()!.IsKinematic = true;
        piece.SetParent(wall);
        wall.Add<WallController>();
        Frames(2);
        var visitor = Visitor(new(0, 0, -5));
        if (isMarked)
            visitor.Add<AffectOnKinematicRigids>();
        visitor.Get<Body>()!.Velocity = new(0, 0, 20);
        // The visitor covers its 5 m in 0.25 s, so it has arrived in either case.
        Seconds(0.5f);
        Assert.Equal(isMarked, !piece.Get<Body>()!.IsKinematic);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wagons_part_drops_only_in_the_run(bool isRun)
    {
        GameManager.inGameplay = isRun;
        var wagon = new SceneObject("Wagon");
        var part = NewBox("Part", default, Vector3.One, mass: 1);
        part.Get<Body>()!.IsKinematic = true;
        part.SetParent(wagon);
        part.Add<WagonPart>();
        Frames(2);
        Visitor(new(0, 0, -5)).Get<Body>()!.Velocity = new(0, 0, 20);
        Seconds(0.5f);
        // Falling off means both leaving the wagon and becoming a free body; outside the run
        // neither may happen.
        Assert.Equal((isRun, isRun), (part.Parent is null, !part.Get<Body>()!.IsKinematic));
    }

    [Fact]
    public void A_mine_pushes_for_a_second_once_the_vehicle_comes()
    {
        New<Explosion>(e => (e.radius, e.power, e.lift) = (6, 50, 0), NewBox("Mine", default, new(2, 2, 2), isTrigger: true));
        var barrel = Visitor(new(3, 0, 0)).Get<Body>()!;
        var car = Visitor(new(0, 0, -5));
        car.Get<Body>()!.Velocity = new(0, 0, 20);
        Seconds(0.5f);
        // The visitor has been through the mine but isn't on the Vehicle layer, so the barrel, 3 m
        // away and within the radius of 6, must not stir.
        Assert.Equal(0, barrel.Velocity.Length(), 0.01f);

        car.Layer = Layers.Named("Vehicle");
        // Put back at its start, it still has its speed and flies through once more, now as a
        // vehicle.
        car.Transform.Position = new(0, 0, -5);
        Seconds(0.5f);
        Assert.True(barrel.Velocity.X > 1);
    }

    [Fact]
    public void Scenery_that_has_gone_past_joins_on_at_the_other_end_until_the_run_begins()
    {
        var parent = new SceneObject("Scenery");
        SceneObject Below(SceneObject above, float z)
        {
            var o = new SceneObject("Part");
            o.SetParent(above);
            o.Transform.LocalPosition = new(0, 0, z);
            return o;
        }
        var parts = new[] { Below(parent, 0), Below(parent, -100), Below(parent, -200) };
        var loop = New<LevelLoop>(l =>
        {
            (l.parent, l.flipPosition, l.stopOnGameplay, l.animationOnHit_v2) = (parent.Transform, 50, true, true);
            l.parts.AddRange(parts.Select(p => p.Transform));
            // Each end lies 100 behind its part, which is where the next part has to join on.
            l.partEnds.AddRange(parts.Select(p => Below(p, -100).Transform));
        });
        Seconds(10);   // a kilometre
        // Parts stand 100 apart and flip at 50, so the foremost is between -50 and 50, with 2 to
        // spare for a step. The list has to keep it first and the others 100 and 200 behind.
        Assert.InRange(loop.parts[0].Position.Z, -50, 52);
        Assert.Equal([-100, -200], loop.parts.Skip(1).Select(p => MathF.Round(p.Position.Z - loop.parts[0].Position.Z)));

        GameManager.inGameplay = true;
        Seconds(3.1f);
        // In the run the scenery comes to a stop within 3.1 s, while the train's own speed stays
        // at 100.
        Assert.Equal((0, 100), (loop.speed, loop.speedTrain));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 30)]
    public void In_the_second_round_things_stand_elsewhere(int rounds, float z)
    {
        var levels = Tumble.Content.Templates.Instantiate("managers/levels")!.Get<LevelSelectController>()!;
        // Set before the loop objects are made, as they act on it within their first two frames.
        levels.TotalLoopCount = rounds;
        var figures = new SceneObject("Figures");
        New<GameLoopEvent>(e => e.gameLoopTrans = [new() { trans = figures.Transform, posForLoop = new(0, 0, 30) }]);
        var extra = New<GameLoopActivator>();
        var first = New<GameLoopDeactivator>();
        Frames(2);
        Assert.Equal(z, figures.Transform.Position.Z);
        // The activator's object is on from the second round, the deactivator's in the first one
        // alone.
        Assert.Equal((rounds > 0, rounds == 0), (extra.Object.ActiveSelf, first.Object.ActiveSelf));
    }
}
