namespace Hurtle.Screens;

/// <summary>Where a bubble's tip is at a head, and whether the bubble hangs to the left of it.</summary>
public readonly record struct BubblePlace(Vector2 Tip, bool IsLeft)
{
    /// <summary>Units that a bubble takes from its tip outward and up, and by which it juts out on the other sides.</summary>
    static readonly Vector2 Size = new(166, 168);
    const float Back = 14;

    /// <summary>Radians above a head's middle at which the tip touches it: over whoever is upright, at the cheek of who hangs head down or leaps for joy, and as low as it may slip.</summary>
    const float Above = 0.9f, Beside = 0.2f, Lowest = -0.5f;

    /// <summary>His crown points so far down if he hangs: his body would be behind a bubble above.</summary>
    const float Hangs = -0.45f;

    /// <summary>Radii from the head's middle to the tip.</summary>
    const float Apart = 1.1f;

    /// <param name="room">How far from the canvas's middle bubbles may go to that side, and up.</param>
    /// <param name="crown">Which way his head points, 1 long at most.</param>
    /// <returns>Null if there is no room on that side.</returns>
    public static BubblePlace? Near(in ShownSpot head, Vector2 crown, bool isLeft, Vector2 room)
    {
        float side = isLeft ? -1 : 1, reach = Apart * head.Radius;
        var free = (room - Size - new Vector2(side * head.Middle.X, head.Middle.Y)) / reach;
        float least = free.X < 1 ? MathF.Acos(MathF.Max(free.X, 0)) : Lowest, most = MathF.Asin(Math.Clamp(free.Y, -1, 1));
        if (free.X < 0 || most < least)
            return null;
        float angle = Math.Clamp(GameManager.win || crown.Y < Hangs ? Beside : Above, least, most);
        return new(head.Middle + reach * new Vector2(side * MathF.Cos(angle), MathF.Sin(angle)), isLeft);
    }

    /// <summary>The tip beside the head, wherever it trails behind.</summary>
    public Vector2 Clear(in ShownSpot head, Vector2 tip)
    {
        var half = (Size + new Vector2(Back)) / 2;
        var toMiddle = new Vector2(IsLeft ? Back - half.X : half.X - Back, half.Y - Back);
        return head.Beside(tip + toMiddle, half) - toMiddle;
    }
}
