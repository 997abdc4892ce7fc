namespace Hurtle;

/// <summary>Where it rests, and where it hides.</summary>
public sealed partial class GuiRectAnim
{
    public enum AnimDirection { up = 0, down = 1, right = 2, left = 3, custom = 4 }

    /// <summary>The edge behind which it hides.</summary>
    public AnimDirection myDirection = AnimDirection.up;

    /// <summary>Leaves through the opposite edge, and comes again from its own.</summary>
    public bool useOppositeExitDirection;

    /// <summary>For a custom direction: where it hides, seen from its place. Else it is worked out.</summary>
    public Vector2 hideOrDeltaPos;

    /// <summary>How far beyond the edge it hides, in parts of the canvas and its own size.</summary>
    public float zakladka = 0.01f;

    Vector3 shownPosition, hiddenPosition, hideTarget, oppositeHideTarget;

    public AnimDirection oppositeDirection => myDirection switch
    {
        AnimDirection.up => AnimDirection.down,
        AnimDirection.down => AnimDirection.up,
        AnimDirection.right => AnimDirection.left,
        AnimDirection.left => AnimDirection.right,
        _ => myDirection,
    };

    /// <summary>Just beyond the edge, with a small gap.</summary>
    void ComputeHiddenPosition()
    {
        if (myDirection == AnimDirection.custom)
        {
            if (useOppositeExitDirection)
                oppositeHideTarget = -hiddenPosition;
            return;
        }
        var way = (canvas!.Rect.Size + rect!.Rect.Size) * (zakladka + 0.5f);
        hideOrDeltaPos = myDirection switch
        {
            AnimDirection.up => new Vector2(0, way.Y),
            AnimDirection.down => new Vector2(0, -way.Y),
            AnimDirection.right => new Vector2(way.X, 0),
            _ => new Vector2(-way.X, 0),
        };
        hiddenPosition = hideTarget = shownPosition + new Vector3(hideOrDeltaPos, 0);
        if (useOppositeExitDirection)
            oppositeHideTarget = shownPosition - new Vector3(hideOrDeltaPos, 0);
    }

    /// <summary>Moves the hidden place to so far from the shown one.</summary>
    public void RefreshHidePos(Vector2 delta, bool setHidePos)
    {
        if (!Init())
            return;
        hiddenPosition = hideTarget = shownPosition + new Vector3(delta, 0);
        if (setHidePos && !IsAnimating)
            Transform.LocalPosition = hiddenPosition;
    }

    public void SetShowPosition(Vector3 position)
    {
        if (!isInited || canvas is null)
            return;
        shownPosition = position;
        ComputeHiddenPosition();
    }

    public void EditPositions(Vector3 delta)
    {
        if (isInited)
        {
            shownPosition += delta;
            hideTarget += delta;
        }
        Transform.LocalPosition += Vector3.Transform(delta, Transform.LocalRotation);
    }

    public void EditHideDeltaPosition(Vector2 delta)
    {
        hideOrDeltaPos += delta;
        hideTarget += new Vector3(delta, 0);
    }
}
