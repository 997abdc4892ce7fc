namespace Hurtle.Modes.Doctor;

/// <summary>
/// What the patient thinks of it, told by his eyes: they follow the tool, open wide as something comes off, and grow cross as his patience
/// ends. At the end he cheers, or folds his arms.
/// </summary>
public sealed class PatientFace : Component
{
    /// <summary>Degrees that a pupil turns to the side, up and down.</summary>
    const float Aside = 30, Up = 25;

    /// <summary>Seconds of amazement and of a blink; between blinks; and how fast limbs and lids move, a second.</summary>
    const float Amazed = 0.3f, Blink = 0.1f;
    static readonly (float Least, float Most) betweenBlinks = (0.8f, 3);
    const float LimbRate = 7, LidRate = 18;

    /// <summary>Below it he is cross whatever is done to him.</summary>
    const float CrossAt = 0.35f;

    /// <summary>Degrees of his lids, wide open to shut, and of their tilt: above 0 he is cross, below it afraid.</summary>
    const float WideLids = -62, CrossLids = -4, ShutLids = 70, CrossTilt = 34, AfraidTilt = -46;

    /// <summary>Seconds from the last lead to his eyes, and degrees by which his head shakes until then.</summary>
    const float WakesAfter = 0.4f, Shock = 5;

    /// <summary>Where he sees the treats, before it begins.</summary>
    static readonly Vector3 treats = new(-2, 2, -14);

    /// <summary>How far his lids hang and his brows tilt while he is treated, in degrees; and whether he sleeps until it is done.</summary>
    public float lids = -30, tilt = -20;
    public bool sleeps;

    /// <summary>One shows at a time: while he is treated, and in the other moods.</summary>
    public string mouth = "Teeth";

    public Transform pupilL = null!, pupilR = null!, lidL = null!, lidR = null!, skull = null!, leftUpper = null!, rightUpper = null!, leftFore = null!, rightFore = null!;
    public List<SceneObject> mouths = [];

    MiniGameBase? game;
    float shownLids, shownTilt, amazedUntil, nextBlink, shockedFor;
    int mended;
    string shownMouth = "";

    protected override void OnCreated()
    {
        (shownLids, shownTilt) = (lids, tilt);
        game = Object.InParents<MiniGameBase>();
    }

    protected override void OnLateFrame()
    {
        if (game is null)
            return;
        if (game.isEndGame && sleeps && !(game.isWin && (shockedFor += Clock.Delta) > WakesAfter))
            SleepOn(game.isWin);
        else if (game.isEndGame)
            ShowEnd(game.isWin);
        else if (sleeps)
            Show("Asleep", lids, tilt);
        else if (!game.miniGameStarded)
        {
            LookAt(treats);
            Show("Oh", lids, AfraidTilt);
        }
        else
        {
            LookAt(game.tool.Transform.Position);
            Feel(game);
        }
    }

    /// <summary>The shock goes through him before he opens his eyes. Who wasn't charged sleeps even deeper.</summary>
    void SleepOn(bool isShocked)
    {
        Show("Asleep", lids, tilt);
        if (isShocked)
            skull.LocalRotation = Angles.ToTurn(Dice.Real(-Shock, Shock), Dice.Real(-Shock, Shock), Dice.Real(-Shock, Shock));
        else
            Turn(skull, new(30, 0, 4));
    }

    void Feel(MiniGameBase game)
    {
        int done = 0;
        foreach (var spot in game.allMiniGameTargets)
            done += spot.done ? 1 : 0;
        if (done != mended)
            (mended, amazedUntil) = (done, Clock.Now + Amazed);
        bool isCross = game.Patience < CrossAt;
        if (Clock.Now < amazedUntil)
            Show("Oh", WideLids, 0);
        else
            Show(isCross ? "Teeth" : mouth, isCross ? CrossLids : lids, isCross ? CrossTilt : tilt);
    }

    void ShowEnd(bool isWin)
    {
        if (isWin)
        {
            Show("Grin", WideLids, 0);
            Turn(skull, new(-8, 0, 0));
            Turn(leftUpper, new(-10, 0, -128));
            Turn(rightUpper, new(-10, 0, 128));
            Turn(leftFore, new(-30, 0, 0));
            Turn(rightFore, new(-30, 0, 0));
            return;
        }
        Show("Teeth", CrossLids, CrossTilt);
        Turn(skull, new(-4, 34, 0));
        Turn(leftUpper, new(-40, 22, 8));
        Turn(rightUpper, new(-40, -22, -8));
        Turn(leftFore, new(-72, 0, 70));
        Turn(rightFore, new(-78, 0, -70));
        Turn(pupilL, new(0, -38, 0));   // he turns away, and looks back at you
        Turn(pupilR, new(0, -38, 0));
    }

    static void Turn(Transform limb, Vector3 degrees) => limb.LocalRotation = Ease.Slerp(limb.LocalRotation, Angles.ToTurn(degrees), Clock.Delta * LimbRate);

    void Show(string wanted, float lidsNow, float tiltNow)
    {
        if (Clock.Now > nextBlink + Blink)
            nextBlink = Clock.Now + Dice.Real(betweenBlinks.Least, betweenBlinks.Most);
        bool blinks = Clock.Now > nextBlink && !sleeps;
        shownLids = Ease.Mix(shownLids, blinks ? ShutLids : lidsNow, Clock.Delta * LidRate * (blinks ? 3 : 1));
        shownTilt = Ease.Mix(shownTilt, tiltNow, Clock.Delta * LidRate);
        lidL.LocalRotation = Angles.ToTurn(shownLids, 0, -shownTilt);
        lidR.LocalRotation = Angles.ToTurn(shownLids, 0, shownTilt);
        if (wanted == shownMouth)
            return;
        shownMouth = wanted;
        foreach (var one in mouths)
            one.SetActive(one.Name == wanted);
    }

    void LookAt(Vector3 place)
    {
        Follow(pupilL, place);
        Follow(pupilR, place);
    }

    /// <summary>Each by itself, so he squints at what is on his nose.</summary>
    static void Follow(Transform pupil, Vector3 place)
    {
        var way = pupil.Object.Parent!.Transform.ToLocal(place) - pupil.LocalPosition;
        float aside = MathF.Atan2(way.X, way.Z) * 180 / MathF.PI, up = MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) * 180 / MathF.PI;
        pupil.LocalRotation = Ease.Slerp(pupil.LocalRotation, Angles.ToTurn(-Math.Clamp(up, -Up, Up), Math.Clamp(aside, -Aside, Aside), 0), Clock.Delta * LidRate);
    }
}
