using Hurtle.Levels;
using Tumble.UI;

namespace Hurtle.Modes.Ball;

/// <summary>Once he has come down he is seen from ahead, his ball beside him: his face tells how it goes.</summary>
sealed class AheadView
{
    /// <summary>Metres from him to the eye, and how much higher that is than what it looks at; and the share of the way where the window has room on either side.</summary>
    const float Away = 3.05f, High = 0.1f, Nearer = 0.78f;

    /// <summary>Degrees by which it looks over that: houses and sky are more to see than bare ground. And metres over his soles that it keeps.</summary>
    const float Over = 9, Lowest = 0.3f;

    /// <summary>Metres over his soles to his chest, and from his head down to what it looks at; the share of the way from there to his ball, and as many metres at most; the share of a change of that which it follows in a second.</summary>
    const float Chest = 0.7f, BelowHead = 0.3f, ToBall = 0.45f, Farthest = 0.6f, Follows = 9;

    /// <summary>Degrees round him from ahead, on his side of the ball: the first ones are the best. And the share of the way to another side that it goes in a second; further than that it cuts.</summary>
    static readonly float[] sides = [24, -18, 48, -45, 75, -75, 110, -110, 150, -150];
    const float TurnRate = 5, Cuts = 70;

    /// <summary>Seconds from now in which nothing should come between, and for which it stays on a side.</summary>
    const float Foresees = 0.35f, Stays = 0.4f;

    /// <summary>How often it looks on that way: a post is before him for a metre or two.</summary>
    const int Looks = 4;

    /// <summary>Half of a goal's width, for each metre of its scale.</summary>
    const float Mouth = 1.7f;

    Vector3 position, middle;
    Quaternion rotation;
    float goal, turn, stays;
    int last;
    bool isThere;
    List<Obstacle>? things;
    List<SceneTarget>? goals;
    Transform? head;

    /// <summary>Puts the eye back where it would be without this, and says whether it was there.</summary>
    public bool Before(Transform eye)
    {
        if (!isThere)
            return false;
        (eye.Position, eye.Rotation, isThere) = (position, rotation, false);
        return true;
    }

    public void Show(Transform eye, Transform hero, BallController ball)
    {
        bool begins = last < Clock.Frame - 1;
        (position, rotation, isThere, last) = (eye.Position, eye.Rotation, true, Clock.Frame);
        head ??= hero.Object.Below("Pelvis/Chest/Skull")?.Transform ?? hero;
        var chest = hero.Position + Chest * Vector3.UnitY;
        var face = head.Position - BelowHead * Vector3.UnitY;
        var toBall = ToBall * (ball.Transform.Position - face);
        var toMiddle = face - chest + toBall * MathF.Min(Farthest / MathF.Max(toBall.Length(), Farthest), 1);
        middle = begins ? toMiddle : Ease.Mix(middle, toMiddle, Follows * Clock.Delta);
        float side = hero.Position.X < ball.Transform.Position.X ? -1 : 1;
        var soon = ball.Rigid.Velocity.WithY(0) * Foresees;
        if (begins || (stays -= Clock.Delta) <= 0 && !IsFree(chest, goal, soon))
            (goal, stays) = (Side(chest, side, soon), Stays);
        turn = begins || MathF.Abs(goal - turn) > Cuts ? goal : Ease.Mix(turn, goal, TurnRate * Clock.Delta);
        if (!Sees(chest, Eye(chest, turn)))
            (turn, stays) = (goal = Side(chest, side, soon), Stays);   // a post came between sooner than foreseen
        var at = Eye(chest, turn);
        eye.Place(at, Angles.Look(chest + middle - at) * Angles.ToTurn(-Over, 0, 0));
    }

    /// <summary>The best one on which nothing hides him: soon, or else at least now.</summary>
    float Side(Vector3 chest, float side, Vector3 soon)
    {
        foreach (float one in sides)
            if (IsFree(chest, side * one, soon))
                return side * one;
        foreach (float one in sides)
            if (Sees(chest, Eye(chest, side * one)))
                return side * one;
        return 0;
    }

    bool IsFree(Vector3 chest, float turn, Vector3 soon)
    {
        foreach (var goal in goals ??= Find.All<SceneTarget>())
            if (Elbows.IsBetween(goal.Transform.Position, Mouth * goal.Transform.Scale.X, chest + 2 * soon, Eye(chest + 2 * soon, turn)))
                return false;   // who is about to score is seen from outside
        for (int i = 0; i <= Looks; i++)
            if (soon * i / Looks is var way && !Sees(chest + way, Eye(chest + way, turn)))
                return false;
        return true;
    }

    bool Sees(Vector3 chest, Vector3 eye)
    {
        foreach (var thing in things ??= Find.All<Obstacle>())
            if (thing.IsBetween(chest, eye))
                return false;
        return Elbows.Sees(chest, eye);
    }

    Vector3 Eye(Vector3 chest, float turn)
    {
        var at = chest + middle + Vector3.Transform(new Vector3(0, High, (Canvas.HasRoomBeside ? Nearer : 1) * Away), Angles.ToTurn(0, turn, 0));
        return at.WithY(MathF.Max(at.Y, chest.Y - Chest + Lowest));
    }
}
