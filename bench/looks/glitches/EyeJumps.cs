using System.Numerics;
using Hurtle.Cameras;
using Hurtle.Levels;
using Hurtle.Modes.Sideview;

namespace Hurtle.Bench;

/// <summary>The eye jumps though no cut has begun, or it cuts on before one has seen anything.</summary>
sealed class EyeJumps : IGlitchWatch
{
    /// <summary>Parts of half the picture's height by which it leaps, and how many times as far as in the pictures round it.</summary>
    const float Leap = 0.15f, Sudden = 3;

    /// <summary>Degrees, and parts of half the picture's height, from which on one sees something else: then it is a cut, announced or not.</summary>
    const float OtherSide = 25, OtherPlace = 1;

    /// <summary>Metres by which nobody flies from one picture to the next: he was put elsewhere, and seen there.</summary>
    const float Elsewhere = 2;

    /// <summary>Real seconds that a view lasts at least, and within which the picture follows what was announced.</summary>
    const double Shortest = 0.25, Soon = 0.1;

    /// <summary>Pictures that are looked at together; the one in the middle is judged.</summary>
    const int Together = 9, Middle = Together / 2;

    readonly List<Picture> pictures = [];
    readonly float[] moves = new float[Together - 2];
    object? shown;
    double cutAt, announcedAt, outdoneAt;
    bool isHit;

    /// <param name="IsCut">Another view was announced.</param>
    /// <param name="IsOutdone">Something happened that is worth more than what one saw, and can't wait.</param>
    readonly record struct Picture(double At, Sight Sight, bool IsCut, bool IsOutdone, string Where);

    public void Look(in Sight? sight, GlitchList found)
    {
        if (sight is not { } now)
        {
            pictures.Clear();
            return;
        }
        object? view = CameraMove.Instance?.Moment ?? (CameraMove2D.Instance is { Enabled: true } aside ? (object)(aside.state, RunViews.Known?.Next) : null);
        if (!Equals(view, shown) || CameraMove.Instance?.Get<ClearSight>()?.LastCut == Clock.RealTime)
            announcedAt = Clock.RealTime;
        if (view != shown && view is Cut && shown is Cut { IsOn: true } || TriggerCamera.AllWait && !isHit)
            outdoneAt = Clock.RealTime;
        (shown, isHit) = (view, TriggerCamera.AllWait);
        pictures.Add(new(Clock.RealTime, now, Clock.RealTime - announcedAt < Soon, Clock.RealTime - outdoneAt < Soon, found.Where));
        if (pictures.Count < Together + 1)
            return;
        Judge(found);
        pictures.RemoveAt(0);
    }

    void Judge(GlitchList found)
    {
        for (int i = 0; i < moves.Length; i++)
            moves[i] = JumpTo(i + 2);
        float move = moves[Middle - 1];
        Array.Sort(moves);
        if (move < Leap || move < Sudden * moves[moves.Length / 2])
            return;
        var (before, now) = (pictures[Middle], pictures[Middle + 1]);
        bool isOther = now.Sight.Camera != before.Sight.Camera || move >= OtherPlace
            || Vector3.Distance(now.Sight.Hero, before.Sight.Hero) >= Elsewhere || now.Sight.TurnFrom(before.Sight) >= OtherSide;
        if (isOther && now.At - cutAt < Shortest && !now.IsOutdone && !IsPan())
            found.Add(cutAt, $"a view lasts {now.At - cutAt:0.00} s", now.Where);
        if (!isOther && !now.IsCut)
            found.Add(now.At, $"the eye jumps, and the picture by {move / 2:0%} of its height", now.Where);
        cutAt = now.At;
    }

    /// <summary>The eye goes on that way in the next picture: one sees it fly.</summary>
    bool IsPan()
    {
        const float GoesOn = 0.2f;   // the share of a step that the next one has at least
        var step = StepTo(Middle + 1);
        return Vector3.Dot(step, StepTo(Middle + 2)) > GoesOn * step.LengthSquared();
    }

    float JumpTo(int i) => pictures[i].Sight.JumpFrom(pictures[i - 1].Sight, StepTo(i - 1), StepTo(i + 1));

    Vector3 StepTo(int i) => pictures[i].Sight.View.Eye - pictures[i - 1].Sight.View.Eye;
}
