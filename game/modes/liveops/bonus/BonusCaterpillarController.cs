using Hurtle.Levels;
using Hurtle.Results;
using Tumble.Animation;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Modes.LiveOps;

/// <summary>
/// The caterpillar at the end of the bonus level: who comes to it has arrived. It stops swaying, and the ring through which he came says how
/// often his coins count.
/// </summary>
public sealed class BonusCaterpillarController : Component, IBonusEarnings, ITriggerEntered
{
    /// <summary>Seconds of game time from the touch until he is gone.</summary>
    const float GulpAfter = 0.15f;

    public float speedAnimation = 1;

    /// <summary>Objects that come as it catches somebody.</summary>
    public List<SceneObject> caught = [];

    /// <summary>The animation of the place on which he lands: it gives way.</summary>
    public AnimatedObject? dent;

    ClipState? animState;
    Collider? coll;

    /// <summary>The factor of the ring that was reached last; 0 before any ring.</summary>
    public static int multiplier { get => factor.Value; private set => factor.Value = value; }

    static readonly PerRun<int> factor = new(0);

    public static void SetMultiplier(int value) => multiplier = value;

    int IBonusEarnings.Collected => BonusLevelCoin.totalCoinsReward;
    int IBonusEarnings.Multiplier => multiplier;

    protected override void OnCreated() => PointsManager.LiveOpsCoinsEvent += BonusLevelCoin.AddTotalCoins;

    protected override void OnFirstFrame()
    {
        animState = Get<ClipPlayer>()?["Anim"];
        SetSpeed(speedAnimation);
        coll = Get<Collider>();
        Enabled = false;
    }

    protected override void OnDestroyed() => PointsManager.LiveOpsCoinsEvent -= BonusLevelCoin.AddTotalCoins;

    public void OnTriggerEntered(Collider other)
    {
        if ((Player.VehicleOf(other) ?? Player.RiderOf(other)?.rearWheelDrive.OrNull()) is not { } vehicle || !Alive(coll) || !coll.Enabled)
            return;
        coll.Enabled = false;
        Enabled = true;
        caught.SetActive(true);
        dent.OrNull()?.Enable();
        Later(() => Swallow(vehicle), GulpAfter);
        GameManager.win = true;
        Report.Write("Caught", ("multiplier", multiplier), ("coins", BonusLevelCoin.totalCoinsReward));
        vehicle.End(RunEnding.Arrived);
    }

    /// <summary>Who is gone stays there: the eye would follow him as he bounces off.</summary>
    static void Swallow(IVehicle vehicle)
    {
        if (vehicle.Driver is not { } hero)
            return;
        foreach (var limb in hero.Object.AllInChildren<MeshRenderer>())
            limb.Enabled = false;
        foreach (var bone in hero.Object.AllInChildren<Body>())
            bone.IsKinematic = true;
    }

    protected override void OnFrame()
    {
        speedAnimation = Ease.Towards(speedAnimation, 0, Clock.Delta);
        SetSpeed(speedAnimation);
        Enabled = speedAnimation > 0;
    }

    void SetSpeed(float speed)
    {
        if (animState is not null)
            animState.Speed = speed;
    }
}

/// <summary>A ring before the caterpillar. The last one that was touched counts.</summary>
public sealed class BonusCaterpillarTrigger : Component, ITriggerEntered, IContactEntered
{
    public int multiplier = 1;

    public void OnTriggerEntered(Collider other) => Touch(other);
    public void OnContactEntered(Contact contact) => Touch(contact.OtherCollider);

    void Touch(Collider other)
    {
        if (Player.IsOnVehicleLayer(other))
            BonusCaterpillarController.SetMultiplier(multiplier);
    }
}
