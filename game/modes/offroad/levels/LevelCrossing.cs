using Hurtle.Audio;
using Hurtle.Vehicles;
using Tumble.Audio;

namespace Hurtle.Modes.OffRoad;

/// <summary>A level crossing: its bell rings and its arms come down before the train does, and go up behind it.</summary>
public sealed class LevelCrossing : Component
{
    /// <summary>The locomotive; it drives along its own nose.</summary>
    public TrafficVehicle? train;

    /// <summary>Metres from its nose to its last buffer.</summary>
    public float trainLength = 71;

    /// <summary>How fast the train comes, in m/s.</summary>
    public float trainSpeed = 14;

    /// <summary>Seconds before the train at which the bell begins, and the horn sounds.</summary>
    public float bellBefore = 6, hornBefore = 3;

    /// <summary>
    /// The barrier's arms. They turn about z: by so many degrees when they are open, to 0 when they are shut, within so many seconds.
    /// </summary>
    public List<Transform> arms = [];
    public float openTurn = -80, closesIn = 1.5f;

    public AudioSource? bell;

    /// <summary>Horns, of which one sounds for each train.</summary>
    public List<AudioSource> horns = [];

    float shut;
    bool hasWarned, wasNear;

    protected override void OnFrame()
    {
        if (!Alive(train))
            return;
        float toGo = Vector3.Dot(Transform.Position - train.Transform.Position, train.Transform.Forward);
        bool isNear = toGo < bellBefore * trainSpeed && toGo > -trainLength;
        shut = Ease.Towards(shut, isNear ? 1 : 0, Clock.Delta / closesIn);
        foreach (var arm in arms)
            if (Alive(arm) && arm.Object.Get<Tumble.Physics.Body>() is not { IsKinematic: false })
                arm.LocalEuler = new Vector3(0, 0, openTurn * (1 - Ease.Smooth(0, 1, shut)));
        if (isNear != wasNear)
            Ring(wasNear = isNear);
        bool warns = isNear && toGo < hornBefore * trainSpeed;
        if (warns && !hasWarned && horns.Count > 0 && SfxManager.AudioEnabled)
            Dice.Pick(horns).Play();
        hasWarned = warns;
    }

    void Ring(bool rings)
    {
        if (!Alive(bell))
            return;
        if (rings && SfxManager.AudioEnabled && GameManager.inGameplay)
            bell.Play();
        else
            bell.Stop();
    }
}
