using Hurtle.Audio;
using Utils.Localizations;

namespace Hurtle.Rewards;

/// <summary>The spin: fast in a second, a while at full speed, slow in a second, and the last fields slower and slower.</summary>
public sealed partial class FortuneWheelPopup
{
    const int NoReward = -1, Coins = 3, Fright = 4, ManyCoins = 5;

    /// <summary>Seconds in which it gets fast, and slow.</summary>
    const float Change = 1;

    /// <summary>Its speed before the last fields, on them, and where it stops: parts of the full one.</summary>
    const float Slow = 0.33f, Slowest = 0.05f, Stops = 0.06f;

    /// <summary>How many fields the last braking takes.</summary>
    const float slowDownFactor = 2;

    const SfxManager.ClipType Tick = SfxManager.ClipType.resultPageTick;

    /// <summary>The disc that turns: its children are the fields, from the top clockwise.</summary>
    public Transform rotateObject = null!;

    /// <summary>How fast the disc turns, in degrees a second.</summary>
    public float rotateSpeed = 500;

    /// <summary>The pitch of the ticks, by the part of the full speed.</summary>
    public Curve rotateSoundPitchFactor = Curve.Linear(0, 0.5f, 1, 1);

    /// <summary>What is on the fields doesn't turn with them.</summary>
    public bool slotsAlwaysUp;

    IReadOnlyList<SceneObject> slots = [];
    float slotAngle;

    /// <summary>The prize, from the first turn to the claim, and its size, from the moment in which the wheel stands. Whatever becomes of the window in between, it waits.</summary>
    static int rewardID { get => Prefs.GetInt("WheelFortunePrize", NoReward); set => Prefs.SetInt("WheelFortunePrize", value); }

    /// <inheritdoc cref="rewardID"/>
    static int rewardValue { get => Prefs.GetInt("WheelFortunePrizeValue", NoReward); set => Prefs.SetInt("WheelFortunePrizeValue", value); }

    static bool IsCoins(int reward) => reward is Coins or ManyCoins;

    void CountSlots()
    {
        slots = rotateObject.Object.Children;
        slotAngle = 360f / slots.Count;
    }

    void PlaceSlots()
    {
        for (int i = 0; i < slots.Count; i++)
        {
            slots[i].InChildren<AnimatedObject>(inactiveToo: true)?.SetStartPosition();
            if (!slotsAlwaysUp)
                slots[i].Transform.LocalEuler = new Vector3(0, 0, -slotAngle * i);
        }
        KeepSlotsUp();
    }

    void KeepSlotsUp()
    {
        if (slotsAlwaysUp)
            foreach (var slot in slots)
                slot.Transform.Rotation = Quaternion.Identity;
    }

    public void DoWheelSpin()
    {
        if (rewardID == NoReward)
            Run(DoWheelSpinCor());
    }

    IEnumerator DoWheelSpinCor()
    {
        StopTimer();
        SpinCounter++;
        rewardID = DrawReward();
        float atFullSpeed = Dice.Real(0.5f, 2), passed = 0, speed = 0, angle = 0;
        SfxManager.Instance?.PlaySoundLoop(Tick, volume: 0);
        while (passed < 2 * Change + atFullSpeed)
        {
            passed += Clock.Delta;
            if (passed < Change + 0.05f)
            {
                speed = Ease.Mix(speed, rotateSpeed, passed / Change);
                SetTickVolume((passed + 0.2f) / Change);
            }
            else if (passed >= Change + atFullSpeed)
                speed = rotateSpeed * Ease.Mix(1, Slow, (passed - Change - atFullSpeed) / Change);
            angle = DoRotateObject(speed);
            yield return null;
        }
        while (speed > Stops * rotateSpeed)
        {
            float left = Ease.Repeat(rewardID * slotAngle - angle, 360) / (slotAngle * slowDownFactor);
            if (left <= 1)
            {
                speed = rotateSpeed * Ease.Mix(Slowest, Slow, left);
                SetTickVolume(0.5f + 0.5f * left);
            }
            angle = DoRotateObject(speed);
            yield return null;
        }
        SfxManager.Instance?.StopSound(Tick);
        ShowReward();
    }

    /// <summary>The angle that it has then, 0 to 360.</summary>
    public float DoRotateObject(float speed)
    {
        float angle = Ease.Repeat(rotateObject.LocalEuler.Z + Clock.Delta * speed, 360);
        rotateObject.LocalEuler = new Vector3(0, 0, angle);
        KeepSlotsUp();
        SfxManager.Instance?.SetSoundPitch(Tick, GetWheelPitch(speed));
        return angle;
    }

    public float GetWheelPitch(float speed) => rotateSoundPitchFactor.At(speed / rotateSpeed);

    static void SetTickVolume(float volume) => SfxManager.Instance?.SetSoundVolume(Tick, MathF.Min(volume, 1));

    /// <summary>All that can be given are equally likely: no upgrade that is at its end, and none that the game doesn't sell.</summary>
    static int DrawReward()
    {
        var prizes = new List<int>();
        for (int prize = 0; prize <= ManyCoins; prize++)
            if (IsCoins(prize) || prize != Fright && Upgrades.Current is { } upgrades && upgrades.CanRise(UpgradeOf(prize)))
                prizes.Add(prize);
        return Dice.Pick(prizes);
    }

    static Upgrade UpgradeOf(int reward) => reward switch { 0 => Upgrade.Tires, 1 => Upgrade.Earnings, _ => Upgrade.Engine };

    static int ValueOf(int reward) => reward switch
    {
        Coins => Rounding.ToInt(Dice.Whole(500, 1501) * (GameManager.CoinsMultiplier + 1)),
        ManyCoins => Rounding.ToInt(Dice.Whole(4000, 6001) * GameManager.CoinsMultiplier),
        _ => 1,
    };

    void ShowReward()
    {
        rewardValue = ValueOf(rewardID);
        Report.Write("WheelStopped", ("prize", rewardID), ("value", rewardValue));
        string text = "+" + Digits.Grouped(rewardValue);
        slots[rewardID].InChildren<AnimatedObject>(inactiveToo: true)?.Enable();
        foreach (var label in claimRewardTexts)
            label.Text = text;
        var pictures = claimObjectsParent.Object.Children;
        for (int i = 0; i < pictures.Count; i++)
            pictures[i].SetActive(i == rewardID);
        foreach (var anim in claimAnims)
            anim.Enable();
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.pointsShow);
    }

    /// <summary>Pays the prize that waits. A second call gives nothing more.</summary>
    public void AddReward()
    {
        if (rewardID == NoReward || rewardValue == NoReward)
            return;
        var (reward, value) = (rewardID, rewardValue);
        rewardID = rewardValue = NoReward;
        if (IsCoins(reward))
        {
            CoinsManager.Instance?.AddCoins(value, forceSave: true, withAnim: true);
            SfxManager.Instance?.PlaySound(SfxManager.ClipType.pickupCoin);
        }
        else if (reward != Fright)
            for (int i = 0; i < value; i++)
                Upgrades.Current?.Raise(UpgradeOf(reward));
    }

    /// <summary>The game has ended since the player earned it: he gets what it would have brought.</summary>
    void GiveSpin()
    {
        SpinCounter++;
        rewardID = DrawReward();
        GiveWaitingPrize();
    }

    /// <summary>One that the player hadn't claimed when the game or the scene ended.</summary>
    void GiveWaitingPrize()
    {
        if (rewardID == NoReward)
            return;
        if (rewardValue == NoReward)
            rewardValue = ValueOf(rewardID);
        AddReward();
        PopupTimeStart = TimeUtils.GetNowSeconds();
    }
}
