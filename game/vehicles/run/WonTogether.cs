using Hurtle.Cameras;
using Hurtle.Levels;
using Hurtle.Ragdolls;
using Tumble.Animation;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>
/// On a vehicle for two: they win as friends, wherever the hit threw each of them. Side by side they burst out of the goal, and then do
/// something together, never the same twice in a row. All are scenes whose figures look to -z, with the clip "Anim".
/// </summary>
public sealed class WonTogether : Component
{
    /// <summary>How they fly out of the goal.</summary>
    public SceneObject? leap;

    /// <summary>What they do then: where there is ground behind the goal, and where there is water.</summary>
    public List<SceneObject> onGround = [], onWater = [];

    /// <summary>Real seconds of their flight; its m/s, along the ground and upwards; and the metres before the goal at which one first sees them.</summary>
    public float flight = 1.5f, speed = 8, rise = 1.5f, before = 2;

    /// <summary>Metres behind the goal at which they get together, the nearest first, over the ground from which it is looked for, and round them that have to be free.</summary>
    static readonly float[] onwards = [14, 9, 20, 28];
    const float Above = 3, Room = 2.4f;

    /// <summary>Metres over ground or water below which they don't fly.</summary>
    const float Lowest = 1;

    readonly int solid = EndScene.Solid;
    bool hasBegun;

    protected override void OnFrame()
    {
        if (hasBegun || CameraMove.Instance is not { Moment: WinCut } rig)
            return;
        hasBegun = true;
        Run(Cheer(rig));
    }

    IEnumerator Cheer(CameraMove rig)
    {
        HideRiders(rig);
        var way = Vectors.Unit((rig.win.WayOut - Object.InParents<RearWheelDrive>()!.startHopPos).WithY(0));
        float yaw = Angles.FromTurn(Angles.Look(-way)).Y;   // the camera looks back at the goal
        var place = rig.win.WayOut + before * way;
        place.Y = MathF.Max(place.Y, SurfaceBelow(place) + Lowest);
        var flying = Begin(leap!, place, yaw, rig);
        for (double end = Clock.RealTime + flight; Clock.RealTime < end;)
        {
            flying.Transform.Position += Clock.Delta * (speed * way + rise * Vector3.UnitY);
            yield return null;
        }
        if (!Land(rig, way, yaw))
            yield break;
        flying.SetActive(false);
    }

    /// <summary>They fall on, which counts, but nobody sees it.</summary>
    static void HideRiders(CameraMove rig)
    {
        var riders = new List<SceneObject>();
        if (rig.Rider.OrNull() is { } hero)
            riders.Add(hero.Object);
        foreach (var friend in Find.All<RagdollVerySimpleController>(inactiveToo: true))
        {
            riders.Add(friend.Object);
            friend.objectsToDisable.SetActive(false);
        }
        foreach (var rider in riders)
            foreach (var part in rider.AllInChildren<Renderer>(inactiveToo: true))
                part.Enabled = false;
    }

    bool Land(CameraMove rig, Vector3 way, float yaw)
    {
        foreach (float far in onwards)
        {
            var above = rig.win.WayOut + far * way + Above * Vector3.UnitY;
            if (EndScene.FindGround(above, solid, out var ground))
            {
                if (LevelGround.Near(ground.Point, solid) is not { } spot)
                    continue;
                Begin(Rota.Next(onGround, static scene => scene.Name)!, spot.Place, spot.Turn, rig);
                return true;
            }
            if (TriggerReset.SurfaceOfWater is not { } surface || !IsFree(above.WithY(surface)))
                continue;
            Begin(Rota.Next(onWater, static scene => scene.Name)!, above.WithY(surface), yaw, rig);
            return true;
        }
        return false;
    }

    static SceneObject Begin(SceneObject template, Vector3 place, float yaw, CameraMove rig)
    {
        var scene = template.Clone();
        scene.Transform.Place(place, Angles.ToTurn(0, yaw, 0));
        scene.SetActive(true);
        rig.ShowPair(scene.Transform);
        scene.Get<ClipPlayer>()?.Play("Anim");
        return scene;
    }

    float SurfaceBelow(Vector3 place) =>
        EndScene.FindGround(place + Above * Vector3.UnitY, solid, out var ground) ? ground.Point.Y : TriggerReset.SurfaceOfWater ?? float.MinValue;

    bool IsFree(Vector3 place) => PhysicsWorld.OverlapSphere(place + Room * Vector3.UnitY, Room, [], solid, triggersToo: false) == 0;
}
