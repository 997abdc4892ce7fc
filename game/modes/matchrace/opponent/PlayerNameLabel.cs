/*
 * Hangs a racer's name, flag and place over whichever form he drives, by projecting the form's top
 * onto the canvas. The first frame hides it and, if an opponent is ready, subscribes it to the
 * race's static events. The start of a level then supplies the form and enables it, and later
 * switches swap the form. While enabled it is placed and its rank refreshed in each late frame,
 * until the level has ended and the closing animations have run out.
 */
using System.Globalization;
using Tumble.Drawing;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Modes.MatchRace;

/// <summary>Floats above a racer with his name, his flag and his place in the race. Where he is beside the picture, it waits at its edge; of who is behind the eye it says nothing.</summary>
public sealed class PlayerNameLabel : Component
{
    /// <summary>Metres before the eye at which a racer counts as seen.</summary>
    const float Nearest = 4;

    public bool itsOpponent;

    /// <summary>What moves, and how far from the racer.</summary>
    public RectTransform content = null!;
    public Vector3 contentShift;

    /// <summary>How near its middle may come to the canvas's edges: left, up, right, down.</summary>
    public Vector4 edges;

    public List<UiText> labels = [], positionLabels = [];
    public List<Image> flags = [];
    public List<AnimatedObject> anims = [];

    RectTransform? canvas;
    Camera? cam3D;
    PlayerParamsClass playerParams = new();
    CarType? carType;
    /// <summary>
    /// No place yet, so that the first real one passes the comparison in SetPositionIndex.
    /// </summary>
    int positionIndex = -1;
    bool waitForDisable;

    static string You => LocalizeString.GetLocalize("you", "you");

    protected override void OnFirstFrame()
    {
        canvas = Object.InParents<Canvas>()?.Rect;
        cam3D = CameraFollow.Instance?.mainCamera;
        foreach (var anim in anims)
        {
            anim.showOnActivateDeactivate = true;
            anim.Object.SetActive(false);
        }
        Enabled = false;
        // Without a ready opponent, as when there is no network, it leaves before subscribing, and
        // no start of a level can bring the label up.
        if (OpponentNames.Instance is not { IsOpponentReady: true } names)
            return;
        playerParams = itsOpponent ? names.opponentParams : new PlayerParamsClass { nick = You, flag = names.RegionFlag };
        SetNameAndFlag();
        ShowPosition();
        CarTypeController.CarTypeChangedEvent += OnCarTypeChanged;
        CarTypeController.OpponentCarTypeChangedEvent += OnOpponentCarTypeChanged;
        CarTypeController.LevelStartedEvent += OnLevelStarted;
        CarTypeController.LevelEndedEvent += OnLevelEnded;
    }

    protected override void OnDestroyed()
    {
        // Static events would hold on to a destroyed label and go on calling it. Removing a
        // handler that was never added does nothing, so the early return in OnFirstFrame needs no
        // check here.
        CarTypeController.CarTypeChangedEvent -= OnCarTypeChanged;
        CarTypeController.OpponentCarTypeChangedEvent -= OnOpponentCarTypeChanged;
        CarTypeController.LevelStartedEvent -= OnLevelStarted;
        CarTypeController.LevelEndedEvent -= OnLevelEnded;
    }

    public void SetNameAndFlag()
    {
        foreach (var label in labels)
            label.Text = playerParams.nick;
        foreach (var flag in flags)
            flag.picture = playerParams.flag;
    }

    public void SetPositionIndex(int index)
    {
        // OnLateFrame asks each frame; without this the animations would be started again each
        // time.
        if (index == positionIndex)
            return;
        positionIndex = index;
        string text = index.ToString(CultureInfo.InvariantCulture);
        foreach (var label in positionLabels)
        {
            label.Text = text;
            label.Get<AnimatedObject>()?.Enable();
        }
    }

    void ShowPosition() => SetPositionIndex(itsOpponent ? CarTypeController.OpponentPosition : CarTypeController.PlayerPosition);

    void OnLevelStarted(CarType player, CarType opponent, IReadOnlyList<CarType> availableCars)
    {
        if (!playerParams.IsReady)
            return;
        carType = itsOpponent ? opponent : player;
        // The rival's parameters belong to OpponentNames, so a name is written only into the
        // player's own.
        if (!itsOpponent)
        {
            playerParams.nick = You;   // another language may have been chosen since
            SetNameAndFlag();
        }
        Place();
        foreach (var anim in anims)
            anim.Object.SetActive(true);
        Enabled = true;
    }

    void OnCarTypeChanged(CarType car, bool itsPerfect, int perfectCount) => Follow(car, isOpponents: false);
    void OnOpponentCarTypeChanged(CarType car, bool itsPerfect, int perfectCount) => Follow(car, isOpponents: true);

    void Follow(CarType car, bool isOpponents)
    {
        // Before the start a switch can be ignored, since OnLevelStarted hands over the form.
        if (Enabled && isOpponents == itsOpponent)
            carType = car;
    }

    void OnLevelEnded(CarType player, CarType opponent, bool itsVictory, int currentLevel)
    {
        if (!Enabled)
            return;
        waitForDisable = true;
        foreach (var anim in anims)
            anim.EnableRewers();
    }

    protected override void OnLateFrame()
    {
        Place();
        ShowPosition();
        // Until the last animation has ended the label still follows its racer.
        if (!waitForDisable || anims.Exists(static a => a.isAnimating))
            return;
        Enabled = false;
        foreach (var anim in anims)
            anim.Object.SetActive(false);
    }

    void Place()
    {
        if (canvas is null || !Alive(cam3D) || !Alive(carType))
            return;
        var place = carType.TopPosition;
        // With the eye at x = 10, a form at 13.9 is hidden and one at 14 is shown.
        if (place.X < cam3D.Transform.Position.X + Nearest)
        {
            content.LocalPosition = -canvas.Size.Y * Vector3.UnitY;   // over an empty road it would look lost
            return;
        }
        var shown = canvas.WorldToCanvas(place, cam3D) + new Vector2(contentShift.X, contentShift.Y);
        var half = canvas.Size / 2;
        // Measured from the canvas's middle: 1000 wide with 80 kept left and right, x stays within
        // -420 to 420. Opposite edges may not add up to more than the canvas's size, or Math.Clamp
        // throws.
        content.LocalPosition = new Vector3(
            Math.Clamp(shown.X, edges.X - half.X, half.X - edges.Z), Math.Clamp(shown.Y, edges.W - half.Y, half.Y - edges.Y), 0);
    }
}
