using Tumble.Drawing;

namespace Hurtle.Vehicles;

/// <summary>Fires from the jump on, one shot after the other, until its magazine is empty.</summary>
public sealed class MachineGun : Component
{
    /// <summary>The share of the flash that is lost in a second, and the shots that it has.</summary>
    const float FlashFade = 32;
    const int Magazine = 500;

    /// <summary>The first shot, from which all others are made.</summary>
    public Bullet? firstBullet;

    /// <summary>Seconds of game time: from shot to shot, and from the jump to the first; that is noticed up to a second late.</summary>
    public float shootInterval = 0.5f, firstShootdelay;

    /// <summary>m/s on top of the vehicle's speed.</summary>
    public float shootingPower = 50;

    public RearWheelDrive? myVehicle;

    /// <summary>Holds the picture of the flash.</summary>
    public Transform? muzzleFlashTrans;

    /// <summary>Called with each shot.</summary>
    public AuthoredEvent OnShotEvent = new();

    readonly Bullet?[] ammo = new Bullet?[Magazine];
    Sprite? muzzleFlashSprite;

    protected override void OnFirstFrame()
    {
        if (!Alive(firstBullet))
            return;
        firstBullet.Object.SetParent(null);
        firstBullet.Object.SetActive(false);
        ammo[0] = firstBullet;
        for (int i = 1; i < ammo.Length; i++)
            ammo[i] = firstBullet.Object.Clone().Get<Bullet>();
        muzzleFlashSprite = muzzleFlashTrans.OrNull()?.Object.Get<Sprite>();
        muzzleFlashSprite?.Enabled = false;
        Run(Shoot());
    }

    protected override void OnDestroyed()
    {
        foreach (var bullet in ammo)
            if (Alive(bullet))
                Destroy(bullet.Object);
    }

    IEnumerator Shoot()
    {
        do
            yield return Wait.Seconds(1);
        while (myVehicle.OrNull() is not { afterJump: true });
        yield return Wait.Seconds(firstShootdelay);
        for (int i = 0; i < ammo.Length && Enabled && Alive(myVehicle); i++)
        {
            ammo[i].OrNull()?.Shoot(Transform.Rotation, Transform.Position, shootingPower + (myVehicle.rigid.OrNull()?.Velocity.Length() ?? 0));
            OnShotEvent.Invoke();
            float end = Clock.Now + shootInterval;
            ShowFlash();
            yield return Wait.Seconds(shootInterval / 2);
            while (Clock.Now < end)
            {
                if (muzzleFlashSprite is not null)
                    muzzleFlashSprite.colour = muzzleFlashSprite.colour.WithAlpha(Ease.Mix(muzzleFlashSprite.colour.A, 0, Clock.Delta * FlashFade));
                yield return null;
            }
            muzzleFlashSprite?.Enabled = false;
        }
    }

    void ShowFlash()
    {
        if (muzzleFlashSprite is null)
            return;
        muzzleFlashSprite.Transform.LocalEuler = new Vector3(0, 0, Dice.Real(0, 360));
        muzzleFlashSprite.colour = Colour.White;
        muzzleFlashSprite.Enabled = true;
    }
}
