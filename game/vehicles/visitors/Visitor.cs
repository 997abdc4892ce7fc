using Hurtle.Cameras;
using Hurtle.Levels;
using Tumble.Animation;
using Tumble.Physics;
using Tumble.UI;

namespace Hurtle.Vehicles;

/// <summary>
/// Comes to who has lost and lies there, and finishes the joke. Its place is on him or beside him, with x to the side on which his head lies in
/// the picture, and z away from the camera; its clips do the rest, from there: "Come", and then "Stay" for as long as one looks.
/// </summary>
public sealed class Visitor : Component
{
    /// <summary>Its place: upright on top of his head, worn on his crown, on his body below his face, or on the ground.</summary>
    public enum Spot { Head, Crown, Body, Ground }

    public Spot comesTo;

    /// <summary>Where it stands, or what belongs to it: metres from his chest, to where his head lies and away from the camera.</summary>
    public Vector2 aside;

    /// <summary>Metres across. They don't cover his face, and have to be free on the ground.</summary>
    public float wide = 0.5f;

    /// <summary>It bears digits: it comes from the left, wherever his head lies, and isn't turned over.</summary>
    public bool isWritten;

    /// <summary>Metres over the ground that are to be seen for it. Where the result leaves less, it comes smaller.</summary>
    public float tall = 0.75f;

    /// <summary>It lies round him, as rings on water do, and may leave the picture: he isn't shown smaller for it.</summary>
    public bool isAround;

    /// <summary>Seconds after which it touches him: then he answers, and what he wears turns with his head.</summary>
    public float touches = 0.6f;

    /// <summary>The m/s that his head gets from the touch, along the same axes.</summary>
    public Vector3 push;

    /// <summary>The m/s with which it throws him up, whole, and the seconds from one throw to the next.</summary>
    public float toss, tossEvery = 1;

    /// <summary>What his limbs do from the touch on.</summary>
    public Answer[] answers = [];

    /// <summary>The share of its turn, with the picture or with his head, that it makes in a second.</summary>
    const float SettleRate = 12;

    /// <summary>Metres from which on the title would hide it where the result is below him: there it doesn't come.</summary>
    const float TooTall = 1.4f;

    /// <summary>Metres over his head that a hat needs.</summary>
    const float HatHeight = 0.35f;

    RestingPlace host = null!;
    Vector3 fromHips;
    float time, nextToss;

    /// <summary>What one limb does in answer.</summary>
    public sealed class Answer
    {
        /// <summary>The limb's name, such as "LeftUpperArm".</summary>
        public string limb = "";

        /// <summary>Its turn from what it hangs on, in degrees, which for his head is towards us anyway; by how much it swings to both sides, and the seconds from one side to the other and back.</summary>
        public Vector3 turn, swing;
        public float seconds = 0.7f;
    }

    /// <summary>It comes to his head, which needs the least room.</summary>
    internal bool IsWorn => comesTo is Spot.Head or Spot.Crown;

    internal bool HasRoom(RestingPlace place) => (Canvas.HasRoomBeside || tall < TooTall) && comesTo switch
    {
        Spot.Crown => place.HasRoomOnCrown(HatHeight),
        Spot.Head => place.HasRoomOn(place.TopOfHead, 0, tall),
        Spot.Body => place.OnBody(wide) is { } body && place.HasRoomOn(body, wide, tall) && (aside == default || place.HasRoomBeside(aside, 0)),
        _ => place.HasRoomBeside(aside, wide),
    };

    internal void Come(RestingPlace place)
    {
        (host, nextToss) = (place, touches);
        float room = CameraMove.Instance?.MakeRoom(tall) ?? 1;
        Transform.LocalScale *= isWritten ? new Vector3(room) : new Vector3(host.Side * room, room, room);
        fromHips = (host.OnBody(wide * room) ?? host.Hips) - host.Hips;
        toss *= MathF.Sqrt(room);
        Follow(1);
        Object.SetActive(true);
        if (!isAround)
            CameraMove.Instance?.Company.Add(Object);
        var clips = Get<ClipPlayer>()!;
        clips.Play("Come");
        if (clips.Has("Stay"))
            clips.Queue("Stay");
    }

    protected override void OnLateFrame()
    {
        if (!Alive(host.Limbs))
            return;
        bool touched = time >= touches;
        time += Clock.Delta;
        if (!touched || comesTo != Spot.Ground)
            Follow(SettleRate * Clock.Delta);
        else if (aside == default)
            Turn(host.Facing, SettleRate * Clock.Delta);   // what is behind him stays there as the picture turns on
        if (!touched && time >= touches)
            Touch();
        if (toss > 0 && time >= nextToss)
            Toss();
    }

    /// <summary>Until it is there it comes with the picture, which may still turn to his face.</summary>
    void Follow(float share)
    {
        Turn(comesTo == Spot.Crown && time >= touches ? host.HeadTurn : host.Facing, share);
        Transform.Position = comesTo switch { Spot.Head => host.TopOfHead, Spot.Crown => host.Crown, Spot.Body => host.Hips + fromHips, _ => host.Beside(aside) };
    }

    void Turn(Quaternion to, float share) => Transform.Rotation = Ease.Slerp(Transform.Rotation, to, share);

    void Touch()
    {
        foreach (var limb in host.Limbs.AllInChildren<WavingLimb>())
        {
            if (limb.Name == "Skull" && limb.Get<Body>() is { } head)
                head.Velocity += Vector3.Transform(push with { X = host.Side * push.X }, host.Facing);
            if (Array.Find(answers, answer => answer.limb == limb.Name) is { } answer)
                (limb.turn, limb.swing, limb.seconds, limb.Enabled) = (answer.turn, answer.swing, answer.seconds, true);
        }
    }

    void Toss()
    {
        nextToss += tossEvery;
        var limbs = host.Limbs.Get<Ragdoll>()!.Limbs;
        var back = (Transform.Position - limbs[0].Transform.Position) / tossEvery;   // to its middle
        foreach (var limb in limbs)
            limb.Velocity = back.WithY(toss);
    }
}
