using System.Globalization;
using Tumble.UI;

namespace Hurtle.Modes.LiveOps;

/// <summary>What the tablet tells: how many pieces lie there, whether one may drive, and where one more can be had.</summary>
public sealed partial class LineCreator : IVideoReward
{
    /// <summary>The text for how many pieces lie there, such as "5/8".</summary>
    public UiText? chunksText;

    /// <summary>The key for another piece: there while one can be had for a video.</summary>
    public SceneObject? videoButtonParent;

    /// <summary>Notes that say "draw" and "go", whichever is next.</summary>
    public GuiRectAnim? drawGuiAnim, tapGuiAnim;

    /// <summary>Animations that play while all pieces are used up.</summary>
    public List<AnimatedObject> pulseNoLineAnims = [];

    bool pulseAnimState;

    void ShowTapHint()
    {
        if (canStartGame || partIndex == 0)
            return;
        canStartGame = true;
        tapGuiAnim.OrNull()?.Show();
        drawGuiAnim.OrNull()?.Hide();
    }

    void HideTapHint()
    {
        canStartGame = false;
        tapGuiAnim.OrNull()?.Hide();
        drawGuiAnim.OrNull()?.Show();
    }

    void SetChunkText()
    {
        int placed = lineParts.Count(static part => part.completed);
        if (Alive(chunksText))
            chunksText.Text = string.Create(CultureInfo.InvariantCulture, $"{placed}/{Allowed}");
        videoButtonParent.OrNull()?.SetActive(
            GameManager.Instance is { AttemptsCounter: >= 2 } && CarParameterManager.AvailableDrawRampChunks < CarParameterManager.MaxDrawRampChunksWithVideo);
    }

    void SetPulseAnim(bool on)
    {
        if (on == pulseAnimState)
            return;
        pulseAnimState = on;
        foreach (var anim in pulseNoLineAnims)
            if (on)
            {
                anim.EnableLoop();
                anim.Enable();
            }
            else
            {
                anim.DisableLoop();
                anim.EnableRewers();
            }
    }

    public void TabletChunkVideoButton() => PomkPluginsBinding.Instance?.ShowVideo(PomkPluginsBinding.BonusType.tablet_chunk);

    /// <summary>One more piece, for good.</summary>
    public void TabletChunkVideoSucces()
    {
        CarParameterManager.VideoDrawRampChunks++;
        SetChunkText();
        SetPulseAnim(false);
    }

    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) => bonus == PomkPluginsBinding.BonusType.tablet_chunk;
    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus) => TabletChunkVideoSucces();
}
