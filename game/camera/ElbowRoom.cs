using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>
/// On the main camera's rig: in the picture of a win, loose things are small. Pieces of the goal are as large as a house, and the camera is
/// right among them; so each shrinks until it is a toy beside the winner, and what comes before him is gone.
/// </summary>
public sealed class ElbowRoom : Component
{
    /// <summary>The most that a thing takes of the picture: its size over its distance from the camera.</summary>
    const float Most = 0.2f;

    /// <summary>Metres round the line of sight that are kept free, and from the winner within which the things are.</summary>
    const float Free = 0.7f, Reach = 45;

    /// <summary>Real seconds between two looks at what lies about, and in which a thing shrinks.</summary>
    const float LookInterval = 0.2f, ShrinkTime = 0.15f;

    /// <summary>The share of its first size below which a thing is gone, and by which it has to shrink to be worth the work.</summary>
    const float Least = 0.04f, Step = 0.04f;

    readonly List<Collider> near = [];
    readonly List<LooseThing> things = [];
    readonly HashSet<SceneObject> known = [];
    double nextLook;

    protected override void OnLateFrame()
    {
        if (CameraMove.Instance is not { Moment: WinCut or PairCut } rig || !Alive(rig.target))
            return;
        var eye = rig.Cam.Transform.Position;
        if (Clock.RealTime >= nextLook)
            LookRound(rig.target.Object);
        float step = Clock.UnscaledDelta / ShrinkTime;
        for (int i = things.Count - 1; i >= 0; i--)
            if (!things[i].Shrink(SizeFor(things[i], eye, rig.target.Position), step))
                things.RemoveAt(i);
    }

    void LookRound(SceneObject winner)
    {
        nextLook = Clock.RealTime + LookInterval;
        near.Clear();
        PhysicsWorld.OverlapSphere(winner.Transform.Position, Reach, near, triggersToo: false);
        foreach (var collider in near)
            if (collider.Body is { IsKinematic: false } body && known.Add(body.Object) && !winner.IsBelow(body.Object) && IsLoose(body.Object))
                things.Add(new(body));
    }

    /// <summary>Neither a figure, nor a limb of one, nor anything on wheels, nor the player's own vehicle: it may have none, and his result waits in it.</summary>
    static bool IsLoose(SceneObject thing) =>
        thing.Get<Joint>() is null && thing.InParents<Ragdoll>() is null && thing.InChildren<Ragdoll>(inactiveToo: true) is null
        && thing.InChildren<WheelBase>() is null && thing.Get<IPlayed>() is null;

    /// <returns>The share of its first size that it may have.</returns>
    float SizeFor(LooseThing thing, Vector3 eye, Vector3 winner)
    {
        if (!Alive(thing.Body))
            return 0;
        var (at, sight) = (thing.Body.Transform.Position - eye, winner - eye);
        float along = Vector3.Dot(at, sight) / sight.LengthSquared();
        float size = MathF.Min(1, Most * at.Length() / thing.Size);
        bool isBefore = along is > 0 and < 1 && (at - along * sight).Length() < Free + size * thing.Size / 2;
        return isBefore ? 0 : size;
    }

    sealed class LooseThing
    {
        readonly Vector3 whole;
        float shown = 1, applied = 1;

        public LooseThing(Body body)
        {
            Body = body;
            whole = body.Transform.LocalScale;
            foreach (var part in body.Object.AllInChildren<MeshRenderer>())
                if (part.Mesh is { } mesh)
                    Size = MathF.Max(Size, (mesh.Bounds.Size * part.Transform.Scale).Length());
        }

        public Body Body { get; }

        /// <summary>Metres from corner to corner before it shrank.</summary>
        public float Size { get; } = 0.01f;

        /// <returns>False once it is gone.</returns>
        public bool Shrink(float to, float step)
        {
            if (!Alive(Body))
                return false;
            shown = MathF.Min(shown, Ease.Towards(shown, to, step));
            if (shown < Least)
            {
                Body.Object.SetActive(false);
                return false;
            }
            if (shown > applied - Step * applied)
                return true;
            applied = shown;
            Body.Transform.LocalScale = whole * shown;
            Body.Wake();   // what it lay on may have shrunk, too
            return true;
        }
    }
}
