using System.Globalization;
using Hurtle.Audio;

namespace Hurtle.Screens;

/// <summary>The row of lights: one for each level, and a bonus and the next icon when it is full.</summary>
public sealed partial class UpgradeButton
{
    const int BonusForARow = 500;

    Routine? rowAnim;

    IReadOnlyList<SceneObject> Lights => Alive(chunksParent) ? chunksParent.Object.Children : [];
    IReadOnlyList<SceneObject> Icons => Alive(iconsParent) ? iconsParent.Object.Children : [];

    /// <summary>How many rows the player has filled.</summary>
    int FullRows => myLevelIndex / Math.Max(Lights.Count, 1);

    int Bonus => FullRows * BonusForARow;

    public void SetLevelChunks(int level)
    {
        var lights = Lights;
        for (int i = 0; i < lights.Count; i++)
            lights[i].SetActive(i <= level % lights.Count);
    }

    void RefreshLights(bool afterButtonDown)
    {
        if (!Alive(chunksParent))
        {
            if (useLvlUpParticlesAlways && afterButtonDown && myLevelIndex > 0)
                buttonLevelUpParticle.OrNull()?.Show();
            return;
        }
        SetLevelChunks(myLevelIndex);
        bool isRowFull = afterButtonDown && myLevelIndex > 0 && Lights.Count > 0 && myLevelIndex % Lights.Count == 0;
        if (isRowFull && Object.ActiveInTree)
        {
            rowAnim?.Stop();
            rowAnim = Run(CashInRow());
        }
        else
        {
            if (isRowFull)
                CoinsManager.Instance?.AddCoins(Bonus, forceSave: true, withAnim: false);   // a prize raised it while another screen was up
            ShowIcon();
        }
        if (afterButtonDown)
            OnUpgradeAdd.Invoke();
    }

    void ShowIcon()
    {
        var icons = Icons;
        for (int i = 0; i < icons.Count; i++)
            icons[i].SetActive(i == FullRows % icons.Count);
    }

    IEnumerator CashInRow()
    {
        SetInteractable(false);
        IsUpgradeAnimationCor = true;
        try
        {
            PayBonus();
            yield return Wait.EndOfFrame;

            var lights = Lights;
            lights.SetActive(true);
            buttonLevelUpParticle.OrNull()?.Show();
            if (Alive(overrideLevelUpAudioEffect) && SfxManager.AudioEnabled)
                overrideLevelUpAudioEffect.Play();
            ShowIcon();
            yield return Wait.Seconds(0.3f);

            // The lights go out in pairs, from both ends to the middle.
            for (int i = 0; i < (lights.Count + 1) / 2; i++)
            {
                lights[i].SetActive(false);
                lights[^(i + 1)].SetActive(false);
                yield return Wait.Seconds(0.15f);
            }
            yield return Wait.Seconds(0.15f);
        }
        finally
        {
            IsUpgradeAnimationCor = false;   // also if the player leaves the menu meanwhile
        }
        RefreshLights(afterButtonDown: false);
        SetGray(!CostsVideo && !CanPay);
    }

    void PayBonus()
    {
        if (CoinsManager.Instance is not { } coins)
            return;
        var icons = Icons;
        var at = (icons.Count > 0 ? icons[FullRows % icons.Count].Transform : Transform).Position;
        coins.addCoinsAnim.OrNull()?.Show(new Vector2(at.X, at.Y), "+" + Bonus.ToString(CultureInfo.InvariantCulture),
            useTransformPosition: true, forceLocalPosZToMinusOne: true);
        coins.AddCoins(Bonus, forceSave: true, withAnim: true);   // goes to the disk with the upgrade that earned it
    }
}
