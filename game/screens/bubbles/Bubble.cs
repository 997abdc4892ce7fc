using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>What somebody thinks, one after another.</summary>
/// <param name="Names">Faces, drawn in any order.</param>
/// <param name="Min">So many of them, up to one less than the next number.</param>
/// <param name="DurationMin">Seconds that each is there.</param>
/// <param name="IncreasingInterval">He thinks less and less often.</param>
/// <param name="Loop">Until something else comes.</param>
public sealed record Thoughts(string[] Names, int Min, int Max, float DurationMin, float DurationMax, bool IncreasingInterval, bool Loop);

/// <summary>A bubble with faces, over somebody's head. It goes by real time: in slow motion it would be empty for seconds.</summary>
public sealed class Bubble : Component
{
    const float SmoothTime = 0.1f, BetweenFaces = 0.25f;

    /// <summary>Units to which it doesn't glide: the picture was cut.</summary>
    const float Jump = 320;

    /// <summary>Animations that play as the bubble appears (backward as it goes), and as a face in it does.</summary>
    public AnimatedObject bubbleAnim = null!, emojiAnim = null!;
    public Image emojiIcon = null!;

    /// <summary>What is turned round for a bubble to the left of its head: the bubble, and the face in it once more.</summary>
    public Transform[] turned = [];

    float intervalDuration = 1;
    Vector3 velocity;
    Routine? sequence;
    bool isThinking;

    /// <summary>Who thinks what the bubble shows.</summary>
    public IBubblePlacer? Placer { get; set; }

    /// <summary>The bubble is there, or about to be.</summary>
    public bool IsShowed { get; private set; }

    /// <summary>One sees it, if only as it goes.</summary>
    public bool IsSeen => IsShowed || Transform.LocalScale.X > 0;

    /// <summary>Null while there is no room for it.</summary>
    public BubblePlace? Place { get; private set; }

    /// <summary>Shows thoughts. While there are some to show, this only makes them come more often again.</summary>
    public void Show(Thoughts thoughts)
    {
        intervalDuration = 1;
        if (!isThinking)
            Begin(Think(thoughts));
    }

    /// <summary>Closes, and comes again with these, if nothing else comes before.</summary>
    public void Change(Thoughts thoughts) => Begin(ChangeTo(thoughts));

    void Begin(IEnumerator steps)
    {
        sequence?.Stop();
        sequence = Run(steps);
    }

    public void Hide()
    {
        sequence?.Stop();
        Close();
    }

    protected override void OnDisabled() => isThinking = IsShowed = false;

    /// <summary>Glides there, beside the head all the way; at another side of it, or after a cut, the bubble pops up anew.</summary>
    public void PutAt(BubblePlace? place, in ShownSpot head, bool instant)
    {
        bool isNew = place?.IsLeft != Place?.IsLeft;
        Place = place;
        if (place is not { } there)
        {
            Transform.LocalPosition = new(Canvas.Size * 2, 0);
            return;
        }
        var goal = new Vector3(there.Tip, 0);
        bool jumps = isNew || instant || Vector3.Distance(Transform.LocalPosition, goal) > Jump;
        if (jumps)
            velocity = default;
        var at = jumps ? goal : Spring.Damp(Transform.LocalPosition, goal, ref velocity, SmoothTime, Clock.UnscaledDelta);
        Transform.LocalPosition = new(there.Clear(head, at.AsVector2()), 0);
        if (!isNew)
            return;
        foreach (var part in turned)
            part.LocalScale = new(there.IsLeft ? -1 : 1, 1, 1);
        if (IsShowed)
            bubbleAnim.Enable();
    }

    protected override void OnFrame() => bubbleAnim.speed = bubbleAnim.isReversing && Clock.Scale > 0 ? 1 / Clock.Scale : 1;

    void Close()
    {
        if (IsShowed)
            bubbleAnim.EnableRewers();
        isThinking = IsShowed = false;
        intervalDuration = 1;
    }

    IEnumerator ChangeTo(Thoughts thoughts)
    {
        Close();
        yield return Wait.RealSeconds(0.6f);
        yield return Think(thoughts);
    }

    /// <summary>The bubble takes its last face along, and the next one comes in its place: none is ever empty.</summary>
    IEnumerator Think(Thoughts thoughts)
    {
        var faces = Draw(thoughts);
        isThinking = IsShowed = true;
        Place = null;   // where there is most room now
        bubbleAnim.Enable();
        for (int streak = 1; faces.Count > 0; streak++)
        {
            emojiIcon.picture = BubblesManager.Instance?.GetSprite(faces[0]);
            if (thoughts.Loop)
                faces.Add(faces[0]);
            faces.RemoveAt(0);
            emojiAnim.Enable();
            yield return Wait.RealSeconds(Dice.Looks.Real(thoughts.DurationMin, thoughts.DurationMax) + BetweenFaces);
            bool isRoundOver = thoughts.Loop && !thoughts.IncreasingInterval && streak >= faces.Count;
            if (!isRoundOver && thoughts is not { Loop: true, IncreasingInterval: true })
                continue;
            bubbleAnim.EnableRewers();
            yield return Wait.RealSeconds(isRoundOver ? 1 : intervalDuration *= 1.7f);
            if (isRoundOver)
                (faces, streak) = (Draw(thoughts), 0);
            bubbleAnim.Enable();
        }
        bubbleAnim.EnableRewers();
        isThinking = false;
        yield return Wait.RealSeconds(0.5f);
        IsShowed = false;
    }

    static List<string> Draw(Thoughts thoughts)
    {
        int count = thoughts.Names.Length, least = Math.Min(count, thoughts.Min), most = Math.Min(count, thoughts.Max);
        return [.. thoughts.Names.OrderBy(static _ => Dice.Looks.Real()).Take(Dice.Looks.Whole(least, Math.Max(most, least + 1))).Distinct()];
    }
}
