/*
 * Builds a ragdoll for the tests as a tree of bones under one root object. Make creates the bones
 * from the pelvis outwards, gives them a collider and ties them to the bone above with a
 * CharacterJoint, then adds the Ragdoll to the root once the tree is complete. Places and joint
 * anchors are written as offsets from the hips, not from the bone above, and Bone and Tie turn
 * them into what the engine wants.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;

namespace Tumble.Tests.Physics;

/// <summary>A driver of eleven bones, arms spread, hips at the given place; kinematic until he is let go.</summary>
static class Figure
{
    public static Ragdoll Make(Vector3 at, SceneObject? parent = null)
    {
        var root = new SceneObject("Ragdoll");
        root.SetParent(parent, keepWorld: false);
        root.Transform.Position = at;
        var pelvis = Bone("Pelvis", root, default, 15);
        pelvis.Object.Add<BoxCollider>().Size = new(0.32f, 0.2f, 0.22f);
        var chest = Bone("Chest", pelvis.Object, new(0, 0.33f, 0), 15);
        chest.Object.Add<BoxCollider>().Size = new(0.36f, 0.42f, 0.24f);
        Ball(chest, pelvis, new(0, 0.11f, 0), Vector3.UnitY, 40, 20);
        var skull = Bone("Skull", chest.Object, new(0, 0.7f, 0), 5);
        skull.Object.Add<SphereCollider>().Radius = 0.13f;
        Ball(skull, chest, new(0, 0.56f, 0), Vector3.UnitY, 40, 20);
        // Left and right share the numbers, with side flipping x. The lengths fit the joints: an
        // upper arm centred at 0.36 and 0.31 long ends at about 0.51, just where the elbow sits
        // and the forearm begins.
        foreach (int side in new[] { -1, 1 })
        {
            var upperArm = Bone("UpperArm", chest.Object, new(0.36f * side, 0.47f, 0), 2.5f);
            Round(upperArm, 0.055f, 0.31f, Axis.X);
            Ball(upperArm, chest, new(0.21f * side, 0.47f, 0), new(side, 0, 0), 80, 40);
            var forearm = Bone("Forearm", upperArm.Object, new(0.66f * side, 0.47f, 0), 2);
            Round(forearm, 0.05f, 0.3f, Axis.X);
            // The range is mirrored along with the arm, since the same turn about y would bend one
            // forearm forwards and the other backwards.
            Knee(forearm, upperArm, new(0.51f * side, 0.47f, 0), Vector3.UnitY, side < 0 ? 0 : -120, side < 0 ? 120 : 0);
            var thigh = Bone("Thigh", pelvis.Object, new(0.11f * side, -0.3f, 0), 7);
            Round(thigh, 0.075f, 0.42f, Axis.Y);
            Ball(thigh, pelvis, new(0.11f * side, -0.1f, 0), -Vector3.UnitY, 60, 20);
            var shin = Bone("Shin", thigh.Object, new(0.11f * side, -0.72f, 0), 5);
            Round(shin, 0.06f, 0.42f, Axis.Y);
            Knee(shin, thigh, new(0.11f * side, -0.51f, 0), Vector3.UnitX, 0, 120);
        }
        return root.Add<Ragdoll>();

        Body Bone(string name, SceneObject above, Vector3 place, float mass)
        {
            var bone = new SceneObject(name);
            bone.SetParent(above, keepWorld: false);
            // Set after the parent, because this is a place in the world; the order keeps the
            // offset from the hips whatever the bone above is.
            bone.Transform.Position = at + place;
            var body = bone.Add<Body>();
            (body.Mass, body.IsKinematic) = (mass, true);
            return body;
        }

        static void Round(Body bone, float radius, float length, Axis along)
        {
            var capsule = bone.Object.Add<CapsuleCollider>();
            (capsule.Radius, capsule.Height, capsule.Axis) = (radius, length, along);
        }

        void Ball(Body bone, Body to, Vector3 anchor, Vector3 axis, float swing, float twist)
        {
            var joint = Tie(bone, to, anchor, axis);
            (joint.Swing, joint.TwistMin, joint.TwistMax) = (swing, -twist, twist);
        }

        // No swing leaves only the twist about the axis, which makes a hinge out of the joint.
        void Knee(Body bone, Body to, Vector3 anchor, Vector3 axis, float from, float until)
        {
            var joint = Tie(bone, to, anchor, axis);
            (joint.Swing, joint.TwistMin, joint.TwistMax) = (0, from, until);
        }

        CharacterJoint Tie(Body bone, Body to, Vector3 anchor, Vector3 axis)
        {
            // The anchor has to be relative to the bone: the skull at 0.7 with its neck at 0.56
            // gets -0.14. Plain subtraction is enough only while the bones are neither turned nor
            // scaled, so a parent given to Make must be upright and unscaled too.
            var joint = bone.Object.Add<CharacterJoint>();
            (joint.ConnectedBody, joint.Anchor, joint.Axis) = (to, at + anchor - bone.Transform.Position, axis);
            return joint;
        }
    }
}
