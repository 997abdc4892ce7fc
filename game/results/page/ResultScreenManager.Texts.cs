using System.Globalization;
using Hurtle.Ragdolls;
using Talvori.UI;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Results;

/// <summary>What the page says about the distance.</summary>
public sealed partial class ResultScreenManager
{
    public UiText? hiscoreTxt, titleTxt;
    public Label? distanceLeftText;

    /// <summary>No run before this one went as far.</summary>
    public bool IsNewRecord { get; private set; }

    /// <summary>Metres from the lip to where the driver, or else the vehicle, has come to rest; or to the farthest place, if that counts. What is seen from the side goes along x.</summary>
    static float RestingPlace =>
        GameRules.Now.DistanceNeverFalls ? GameRun.Now.Metres
            : RagdollController.Ins is { } rider && Alive(rider.ragdollMainRigid) ? rider.ragdollMainRigid.Transform.Position.Z
            : Played.Current is IPlayedFlat flat ? flat.Distance : Played.Current?.Position.Z ?? 0;

    float WayDone => endPos == 0 ? 0 : Math.Clamp(RestingPlace / endPos, 0, 1);

    /// <summary>How many metres past the goal the player came to rest.</summary>
    public float MetresTooFar => endPos == 0 ? 0 : RestingPlace - endPos;

    bool IsTooFar => endPos != 0 && MetresTooFar >= 0;

    string TooFar() => LocalizeString.GetStringFormat("distance_too_far", "{0} m too far!", Digits.Grouped(MathF.Max(MetresTooFar, 1)));

    void ShowBestDistance()
    {
        IsNewRecord = BestScore < totalDistance;
        if (IsNewRecord)
            BestScore = totalDistance;
        if (Alive(hiscoreTxt))
            hiscoreTxt.Text = IsNewRecord ? NewRecordText() : OldRecordText();
    }

    string NewRecordText()
    {
        string text = LocalizeString.GetLocalize("new_highscore");
        if (text.Length == 0)
            return "NEW HIGHSCORE!";
        return GameRules.Now.NewRecord is { } form ? RecordText(form) : LocalizeString.Upper(text);
    }

    string OldRecordText()
    {
        string counter = LocalizeString.GetLocalize("highscore_counter");
        if (counter.Length == 0)
            return $"HIGHSCORE: {Digits.Grouped(BestScore)}m";
        return GameRules.Now.OldRecord is { } form ? RecordText(form) : $"{LocalizeString.Upper(counter)} {InMetres(Digits.Grouped(BestScore))}";
    }

    static string InMetres(string number) => LocalizeString.GetStringFormat("distance_counter", "{0}m", number);

    string RecordText(string form)
    {
        string best = string.Format(CultureInfo.InvariantCulture, form, Digits.Grouped(BestScore));
        return LocalizeString.GetStringFormat("label_record", "{0}", GameRules.Now.RecordInMetres ? InMetres(best) : best);   // an Arabic unit would tear the number's tag apart
    }

    void ShowTitle()
    {
        if (!Alive(titleTxt))
            return;
        if (!finishedLevel && GameRules.Now.SellsVideos)
        {
            titleTxt.Text = IsTooFar ? TooFar() : StillMissing();
            return;
        }
        if (finishedLevel && RunProgress.CountsVariants && LevelVariants.Instance is { } variants && variants.CurrentVariant + 1 < variants.VariantCount)
        {
            titleTxt.Text = variants.Counter;   // the level goes on
            return;
        }
        string key = Dice.Pick(finishedLevel ? GameRules.Now.WonTitles : GameRules.Now.LostTitles);
        titleTxt.Text = LocalizeString.Upper(LocalizeString.GetLocalizeOrReplaceKey(key));
    }

    /// <summary>In metres where the page's shares are of the level's places, not of the way.</summary>
    string StillMissing() => RunProgress.CountsVariants
        ? LocalizeString.GetStringFormat("distance_left", "{0} m to the target", Digits.Grouped(MathF.Max(-MetresTooFar, 1)))
        : LocalizeString.GetStringFormat("to_unlock_next_delvor", "{0} to unlock next delvor", (100 - (int)(WayDone * 100)).ToString(CultureInfo.InvariantCulture) + "%");

    void ShowDistanceLeft()
    {
        if (!Alive(distanceLeftText))
            return;
        if (GameRules.Now.RatesScene)
            distanceLeftText.Text = SceneRating();
        else if (finishedLevel)
            distanceLeftText.SetText(Dice.Pick(praise));
        else if (IsTooFar)
            distanceLeftText.Text = GameRules.Now.SellsVideos ? "" : TooFar();   // there the title says it
        else if (GameRules.Now.ShowsWayInPercent)
            distanceLeftText.Text = Percent(WayDone);
        else
            SetTextParameter.SetValueTxt(distanceLeftText, Math.Max((int)-MetresTooFar, 1), "", "");   // who is 0 m away has won
    }

    static readonly string[] praise = ["label_wow", "label_great", "label_amazing", "label_awesome"];

    /// <summary>Only a direct hit is perfect.</summary>
    string SceneRating()
    {
        if (GameManager.win)
            return "100%";
        float part = finishedLevel ? 1 : Progress01(totalDistance);
        return Percent(part == 1 ? Dice.Real(0.92f, 0.95f) : part);
    }

    static string Percent(float part) => ((int)(part * 100)).ToString(CultureInfo.InvariantCulture) + "%";
}
