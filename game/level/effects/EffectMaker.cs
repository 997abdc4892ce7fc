namespace Effects;

/// <summary>Keeps enough copies of each effect for those that play at the same time.</summary>
public sealed class EffectMaker : SceneSingleton<EffectMaker>
{
    public sealed class EffectSettings
    {
        public Effect? effect;

        /// <summary>How many can play at once.</summary>
        public int bufferCount = 1;
    }

    public List<EffectSettings> effects = [];

    readonly List<Effect> pool = [];

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var settings in effects)
        {
            if (!Alive(settings.effect))
                continue;
            pool.Add(settings.effect);
            for (int i = 1; i < settings.bufferCount; i++)
                pool.Add(settings.effect.Object.Clone(settings.effect.Object.Parent).Get<Effect>()!);
        }
    }

    /// <summary>Shows an effect. Nothing plays if all of that type are busy.</summary>
    public void Show(EffectTypeEnum type, Vector3 position)
    {
        foreach (var effect in pool)
            if (effect.EffectType == type && !effect.IsUsed)
            {
                effect.Show(position);
                return;
            }
    }

    protected override void OnFrame()
    {
        foreach (var effect in pool)
            effect.UpdateEffect();
    }
}
