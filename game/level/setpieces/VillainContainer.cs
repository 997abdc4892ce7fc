using Tumble.Animation;
using Tumble.Content;

namespace Hurtle.Levels;

/// <summary>Puts the villain there who fits the chosen hero, and shows how he is hit when the run is won at the target.</summary>
public sealed class VillainContainer : Component
{
    const string Folder = "Cars/Villain targets/", Villain = "Villain";

    /// <summary>Scale of an effect beside that of the villain.</summary>
    const float EffectScale = 1.3f / 2.5f;

    /// <summary>The place where the villain is hit, and what may be seen there.</summary>
    public Transform? hitTarget;
    public List<SceneObject> hitParticles = [];

    /// <summary>The target at which a win sets this off.</summary>
    public SceneTarget? st;

    public float scale = 1, particleScale = 1.3f;

    SceneObject? instaniatedTarget;
    ClipPlayer? villainAnim;

    protected override void OnCreated() => NewCarCounterManager.SelectedCarEvent += Change;

    protected override void OnFirstFrame()
    {
        st.OrNull()?.sceneWinEvent.Add(TakeHit);
        InstantiateVillainTarget();
    }

    protected override void OnDestroyed() => NewCarCounterManager.SelectedCarEvent -= Change;

    void Change(NewCarCounterManager.CarSettings car) => InstantiateVillainTarget();

    /// <summary>A hero who is the villain himself meets the hero of the level.</summary>
    public void InstantiateVillainTarget()
    {
        if (Alive(instaniatedTarget))
            Destroy(instaniatedTarget);
        bool isVillain = NewCarCounterManager.Instance?.SelectedCarSettings.name == Villain;
        string who = isVillain ? LevelSelectController.Instance?.CurrentSelectedLevel.forcedHero ?? Villain : Villain;
        instaniatedTarget = Templates.Instantiate(Folder + who, Object);
        villainAnim = instaniatedTarget?.Get<ClipPlayer>();
        if (instaniatedTarget is null)
            return;
        instaniatedTarget.Transform.LocalPosition = default;
        instaniatedTarget.Transform.LocalRotation = Quaternion.Identity;
        instaniatedTarget.Transform.LocalScale = new Vector3(scale);
    }

    void TakeHit() => Run(ShowHit());

    IEnumerator ShowHit()
    {
        yield return Wait.EndOfFrame;
        HitShow.Play(hitParticles, hitTarget, scale * EffectScale * particleScale, villainAnim);
    }
}
