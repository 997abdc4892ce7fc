using System.Numerics;
using Hurtle.Cameras;

namespace Hurtle.Bench;

/// <summary>The eye jumps though no cut has begun, or it cuts on before one has seen anything.</summary>
sealed class EyeJumps : IGlitchWatch
{
    /// <summary>Parts of half the picture's height by which it leaps, and how many times as far as in the pictures round it.</summary>
    const float Leap = 0.1f, Sudden = 3;

    /// <summary>Degrees, and parts of half the picture's height, from which on one sees something else: then it is a cut, announced or not.</summary>
    const float OtherSide = 25, OtherPlace = 1;

    /// <summary>Real seconds that a view lasts at least.</summary>
    const double Shortest = 0.25;

    /// <summary>Pictures that are looked at together; the one in the middle is judged.</summary>
    const int Together = 9, Middle = Together / 2;

    readonly List<Picture> pictures = [];
    readonly float[] moves = new float[Together - 2];
    double cutAt;

    readonly record struct Picture(double At, Sight Sight, bool IsCut, string Where);

    public void Look(in Sight? sight, GlitchList found)
    {
        if (sight is not { } now)
        {
            pictures.Clear();
            return;
        }
        pictures.Add(new(Clock.RealTime, now, CameraMove.Instance?.Get<ClearSight>()?.LastCut == Clock.RealTime, found.Where));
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
        if (now.At - cutAt < Shortest)
            found.Add(cutAt, $"a view lasts {now.At - cutAt:0.00} s", now.Where);
        else if (!now.IsCut && now.Sight.Camera == before.Sight.Camera && move < OtherPlace && now.Sight.TurnFrom(before.Sight) < OtherSide)
            found.Add(now.At, $"the eye jumps, and the picture by {move / 2:0%} of its height", now.Where);
        cutAt = now.At;
    }

    float JumpTo(int i) => pictures[i].Sight.JumpFrom(pictures[i - 1].Sight, StepTo(i - 1), StepTo(i + 1));

    Vector3 StepTo(int i) => pictures[i].Sight.View.Eye - pictures[i - 1].Sight.View.Eye;
}
