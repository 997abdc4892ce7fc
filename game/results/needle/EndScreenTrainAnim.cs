using System.Globalization;
using Hurtle.Audio;
using Tumble.UI;

namespace Hurtle.Results;

/// <summary>
/// A train rolls across the result page while the player waits. Each wagon that passes the trigger falls off and lowers the factor; the
/// first to reach the barrier breaks it.
/// </summary>
public sealed class EndScreenTrainAnim : Component
{
    /// <summary>Where the train is at the start and at the end of the needle's run.</summary>
    public Vector3 animPosition0, animPosition1;

    /// <summary>Objects whose children are the wagons, and the pieces of the barrier.</summary>
    public Transform trainParent = null!;
    public Transform? barrierParent;

    /// <summary>The place from which on a wagon falls, or breaks the barrier: to its right.</summary>
    public Transform fallTrigger = null!, barrierTrigger = null!;

    /// <summary>The signal that stops the train.</summary>
    public SceneObject? redSemafor;
    public UiText? multiplierTxt;
    public string multiplierFormat = "x{0}";
    public List<AnimatedObject> animatedObjectsToStop = [];

    readonly List<Piece> wagons = [], barrier = [];
    MultiplierIndicator multiplierIndicator = null!;
    int currentMultiplierIndex = 4;
    bool barrierAnim, hasStarted;

    /// <summary>Wagons still roll, and can be heard.</summary>
    public bool allowLoopSound { get; private set; } = true;

    /// <summary>Something that flies away: units and degrees a second.</summary>
    sealed class Piece
    {
        public required Transform Transform;
        public Vector3 Velocity, Spin, GoalVelocity, GoalSpin;
        public bool IsFalling;

        public void Move()
        {
            Transform.Position += Velocity * Clock.Delta;
            Transform.LocalEuler += Spin * Clock.Delta;
        }
    }

    protected override void OnFirstFrame() => Begin();

    void Begin()
    {
        if (hasStarted)
            return;
        hasStarted = true;
        multiplierIndicator = Object.InParents<MultiplierIndicator>()!;
        multiplierIndicator.powerMultiplierIndex = currentMultiplierIndex;
        ShowMultiplier();
        foreach (var wagon in trainParent.Object.Children)
            wagons.Add(new Piece
            {
                Transform = wagon.Transform,
                GoalVelocity = new Vector3(0, -90 * Dice.Real(0.9f, 1.1f), 0),
                GoalSpin = new Vector3(0, 0, -40 * Dice.Real(0.9f, 1.1f)),
            });
        if (Alive(barrierParent))
            foreach (var piece in barrierParent.Object.Children)
                barrier.Add(new Piece
                {
                    Transform = piece.Transform,
                    Velocity = new Vector3(240 * Dice.Real(0.8f, 1.2f), 180 * Dice.Real(0.5f, 1.1f) * (Dice.Chance(0.5f) ? 1 : -1), 0),
                    Spin = new Vector3(0, 0, 180 * Dice.Real(-1, 1)),
                });
        wagons[0].Transform.Object.SiblingIndex = wagons.Count - 1;   // drawn over the others
        Enabled = false;
    }

    /// <param name="animFactor">How much of its way it has gone, 0 to 1.</param>
    public void UpdateAnim(float animFactor)
    {
        Begin();
        Enabled = true;
        Transform.LocalPosition = Ease.Mix(animPosition0, animPosition1, animFactor);
        foreach (var wagon in wagons)
        {
            float x = wagon.Transform.Position.X;
            if (!wagon.IsFalling && x > fallTrigger.Position.X)
                Drop(wagon);
            if (barrierAnim || x <= barrierTrigger.Position.X)
                continue;
            barrierAnim = true;
            SfxManager.Instance?.PlaySound(SfxManager.ClipType.carHitHorn);
        }
    }

    void Drop(Piece wagon)
    {
        wagon.IsFalling = true;
        if (wagon != wagons[^1])
            return;
        allowLoopSound = false;
        Later(StopLoopSound, 0.5f);
    }

    static void StopLoopSound() => SfxManager.Instance?.StopSound(SfxManager.ClipType.blender);

    protected override void OnFrame()
    {
        const float Gathering = 3, Shrinking = 1.1f;   // the seconds in which who falls gets too small to be seen: below the rails is a key
        for (int i = 0; i < wagons.Count; i++)
        {
            var wagon = wagons[i];
            if (!wagon.IsFalling)
                continue;
            if (currentMultiplierIndex > wagons.Count - 2 - i && currentMultiplierIndex > 0)
            {
                multiplierIndicator.powerMultiplierIndex = --currentMultiplierIndex;
                ShowMultiplier();
            }
            wagon.Velocity = Ease.Mix(wagon.Velocity, wagon.GoalVelocity, Clock.Delta * Gathering);
            wagon.Spin = Ease.Mix(wagon.Spin, wagon.GoalSpin, Clock.Delta * Gathering);
            wagon.Transform.LocalScale = new Vector3(Ease.Towards(wagon.Transform.LocalScale.X, 0, Clock.Delta / Shrinking));
            wagon.Move();
        }
        if (barrierAnim)
            foreach (var piece in barrier)
                piece.Move();
    }

    /// <summary>Stops the train: the signal is red.</summary>
    public void Stop()
    {
        redSemafor.OrNull()?.SetActive(true);
        foreach (var anim in animatedObjectsToStop)
            anim.Enabled = false;
    }

    void ShowMultiplier()
    {
        if (Alive(multiplierTxt))
            multiplierTxt.Text = string.Format(CultureInfo.InvariantCulture, multiplierFormat, multiplierIndicator.GetCurrentMultiplier());
    }
}
