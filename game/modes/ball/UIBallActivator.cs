using Tumble.Drawing;

namespace Hurtle.Modes.Ball;

/// <summary>Pictures and effects that suit the chosen ball.</summary>
public sealed class UIBallActivator : Component
{
    /// <summary>What is shown for each ball, in the order of the balls.</summary>
    public List<SceneObject> listObjects = [];
    public List<ParticleSystem> shredderParticle = [];
    public List<Gradient> gradients = [];

    protected override void OnCreated() => BallController.OnChoosedBall += Show;
    protected override void OnDestroyed() => BallController.OnChoosedBall -= Show;
    protected override void OnEnabled() => Show(BallController.CurrentID);

    void Show(int ball)
    {
        for (int i = 0; i < listObjects.Count; i++)
            listObjects[i].SetActive(i == ball);
        if (ball < gradients.Count)
            foreach (var effect in shredderParticle)
                effect.startColours = gradients[ball];
    }
}
