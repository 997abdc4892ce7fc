using Tumble.Animation;

namespace Hurtle.Levels;

/// <summary>How a villain takes his hit: an effect, and his clip "hit" at a quarter of real speed, however slow the game runs meanwhile.</summary>
static class HitShow
{
    const string Clip = "hit";
    const float Speed = 0.25f, SlowestTime = 0.01f;

    public static void Play(IReadOnlyList<SceneObject> effects, Transform? place, float scale, ClipPlayer? villain)
    {
        if (effects.Count > 0 && place.OrNull() is { } at && Dice.Pick(effects).OrNull() is { } template)
        {
            var effect = template.Clone();
            effect.Transform.Place(at.Position, Quaternion.Identity);
            effect.Transform.LocalScale = new Vector3(scale);
            effect.SetActive(true);
        }
        if (villain.OrNull()?[Clip] is not { } hit)
            return;
        SetPace(hit);
        villain!.Play(Clip);
        villain.Run(KeepPace(villain, hit));
    }

    static IEnumerator KeepPace(ClipPlayer villain, ClipState hit)
    {
        while (villain.IsPlayingClip(Clip))
        {
            SetPace(hit);
            yield return null;
        }
    }

    static void SetPace(ClipState hit) => hit.Speed = Speed / MathF.Max(Clock.Scale, SlowestTime);
}
