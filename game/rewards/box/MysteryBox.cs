using System.Globalization;
using Tumble.UI;

namespace Hurtle.Rewards;

/// <summary>A box on the menu: each video that the player watches, whatever for, fills it a bit more. A full one can be opened.</summary>
public sealed class MysteryBox : SceneSingleton<MysteryBox>
{
    /// <summary>Videos in the present box, and boxes opened so far.</summary>
    public StoredValue MysteryVideoIndex { get; } = new("MysteryVideoIndex");
    public StoredValue MysteryVideoCollected { get; } = new("MysteryVideoCollected");

    /// <summary>The note that tells how the box is filled.</summary>
    public GuiRectAnim? infoAnim;

    /// <summary>A press on the box shows a video. Without this, it tells how the box is filled.</summary>
    public bool canShowVideo;

    /// <summary>Shown while the box is full, and shown while it fills.</summary>
    public List<SceneObject> collectContentObjects = [], chunksContentObjects = [];

    /// <summary>A place for each video that it may need, with the mark that it is there.</summary>
    public List<SceneObject> chunksEnableParents = [], chunksEnableImages = [];
    public UiText? counterTxt;

    /// <summary>How many videos each box needs; the last one counts for all further ones.</summary>
    public List<int> chunksPerVideoCollected = [3, 4, 5, 6, 7, 8, 9, 10];

    public int chunksCount => chunksEnableImages.Count;
    public int chunksPerVideoCount => chunksPerVideoCollected[Math.Clamp(MysteryVideoCollected.ValueInt, 0, chunksPerVideoCollected.Count - 1)];

    static bool IsOnMenu => BoardManager.Instance?.CurrentBoardIs(BoardManager.Board.playMenu) == true;

    protected override void OnCreated()
    {
        base.OnCreated();
        PomkPluginsBinding.OnVideoWatchedSuccessful += OnVideoWatched;
        MysteryBoxPanel.OnCloseEvent += MysteryPanelClosed;
        BoardManager.Instance?.OnBoardShow.Add(BoardShow);
        infoAnim.OrNull()?.HideImmediately();
        RefreshContent();
    }

    protected override void OnDestroyed()
    {
        PomkPluginsBinding.OnVideoWatchedSuccessful -= OnVideoWatched;
        MysteryBoxPanel.OnCloseEvent -= MysteryPanelClosed;
        BoardManager.Instance?.OnBoardShow.Remove(BoardShow);
    }

    public void RefreshContent()
    {
        int need = chunksPerVideoCount, have = MysteryVideoIndex.ValueInt;
        if (Alive(counterTxt))
            counterTxt.Text = string.Format(CultureInfo.InvariantCulture, "{0}/{1}", have, need);
        for (int i = 0; i < chunksCount; i++)
        {
            chunksEnableParents[i].SetActive(i < need);
            chunksEnableImages[i].SetActive(i < have);
        }
        collectContentObjects.SetActive(have >= need);
        chunksContentObjects.SetActive(have < need);
    }

    public void BoardShow(BoardManager.Board board)
    {
        if (board == BoardManager.Board.playMenu)
            RefreshContent();
        else
            infoAnim.OrNull()?.Hide();
    }

    /// <summary>Who watched its own sees how much is in it now.</summary>
    void OnVideoWatched(PomkPluginsBinding.BonusType bonus)
    {
        VideoWatchedWithSuccess();
        if (bonus == PomkPluginsBinding.BonusType.mystery_box && MysteryVideoIndex.ValueInt < chunksPerVideoCount)
            infoAnim.OrNull()?.Show();
    }

    /// <summary>Puts a video's part into the box, also into a full one.</summary>
    public void VideoWatchedWithSuccess()
    {
        MysteryVideoIndex.ValueInt++;
        if (IsOnMenu)
            RefreshContent();
    }

    public void ShowVideo()
    {
        if (canShowVideo)
            PomkPluginsBinding.Instance?.ShowVideo(PomkPluginsBinding.BonusType.mystery_box);
        else
            ShowInfo();
    }

    /// <summary>A second press puts it away.</summary>
    public void ShowInfo()
    {
        Core.Audio?.Play("Button_Click");
        if (infoAnim is { show: true })
            infoAnim.Hide();
        else
            infoAnim.OrNull()?.Show();
    }

    public void OpenMysteryBox()
    {
        Core.Audio?.Play("Button_Click");
        infoAnim.OrNull()?.Hide();
        MysteryBoxPanel.Instance?.ShowPanel();
    }

    public void MysteryPanelClosed(bool itsCoinsReward)
    {
        MysteryVideoIndex.ValueInt = 0;
        if (itsCoinsReward)
            EventManager.LogVideoBoxCollected(++MysteryVideoCollected.ValueInt);
        RefreshContent();
    }
}
