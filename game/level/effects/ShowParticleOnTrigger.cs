using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Throws up an effect where the vehicle crosses it: dust, snow, a splash.</summary>
public sealed class ShowParticleOnTrigger : Component, ITriggerEntered
{
    public SceneObject? particleTemplate;
    public float scaleFactor = 1;

    /// <summary>Real seconds until the next effect.</summary>
    public float interval = 1;

    float showTime;

    public void OnTriggerEntered(Collider other)
    {
        if (Clock.Real <= showTime || other.Object.Layer != Layers.Named("Car") || !Alive(particleTemplate))
            return;
        var effect = particleTemplate.Clone(Object).Transform;
        effect.Position = other.Transform.Position with { Y = Transform.Position.Y };
        effect.LocalScale = new Vector3(scaleFactor);
        effect.Object.SetActive(true);
        showTime = Clock.Real + interval;
    }
}
