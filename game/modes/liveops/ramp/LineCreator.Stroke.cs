/*
 * Turns the finger's way over the tablet into a chain of pieces. PointerDown notes where hand and
 * finger are, OnFrame stretches and turns the present piece, and NextPart completes it once it is
 * pulled beyond maxPartHeight and takes another from lineParts. PointerUp takes the unfinished
 * piece back through Undo. While drawing, partIndex counts that piece too, so it can reach Allowed
 * + 1.
 */
using Hurtle.Audio;
using Tumble.Input;
using Tumble.UI;

namespace Hurtle.Modes.LiveOps;

/// <summary>The finger on the tablet: it pulls the next piece out of the line's end, until that is long enough, and then one more.</summary>
public sealed partial class LineCreator : ISelectable, IPointerDown, IPointerUp
{
    LinePart? currentPart;
    bool pointerDown;

    /// <summary>Where the hand and the finger were as the present piece began, and where that piece begins.</summary>
    Vector2 handPointerStartPos, mouseStartPos, currentPartPos0;
    float currentDist;

    public bool IsInteractable => isReady;

    /// <summary>In the frame of the pieces.</summary>
    Vector2 Finger => Local(new Vector3(Controls.PointerPosition, 0));
    Vector2 DrawPoint => handPointer.AnchoredPosition + handPointerDeltaPos;

    Vector2 Local(Vector3 world)
    {
        // Finger and piece ends are both brought into the frame of the pieces' parent, so that
        // their distances compare with minPartHeight and maxPartHeight.
        var point = linePart.Object.Parent!.Transform.ToLocal(world);
        return new Vector2(point.X, point.Y);
    }

    void IPointerDown.OnPointerDown(PointerEvent e) => PointerDown();
    void IPointerUp.OnPointerUp(PointerEvent e) => PointerUp();

    public void PointerDown()
    {
        if (pointerDown || GameManager.inGameplay)
            return;
        pointerDown = true;
        ResetPointerStartPos();
        SetKeys(false);
    }

    public void PointerUp()
    {
        if (!pointerDown)
            return;
        pointerDown = false;
        // The unfinished piece is still counted here, so only above 1 does a laid piece remain for
        // the keys to act on.
        if (partIndex > 1)
            SetKeys(true);
        Undo(withSound: false);   // the piece that still followed the finger
    }

    /// <summary>The line goes on from here, wherever on the tablet the finger lies.</summary>
    public void ResetPointerStartPos()
    {
        handPointerStartPos = handPointer.AnchoredPosition;
        mouseStartPos = Finger;
    }

    void ResetPointerStartPos(LinePart end)
    {
        handPointer.AnchoredPosition = Local(end.GetEndWorldPos()) - handPointerDeltaPos;
        ResetPointerStartPos();
        currentPartPos0 = DrawPoint;
    }

    protected override void OnFrame()
    {
        if (!isReady || !pointerDown)
            return;
        // With 8 allowed, completing the eighth makes partIndex 9: from the next frame the hand
        // stays put, the distance stays 0 and the line grows no more.
        if (partIndex <= Allowed)
        {
            if (currentPart is null)
                NextPart();
            handPointer.AnchoredPosition = handPointerStartPos + (Finger - mouseStartPos);
            currentDist = Vector2.Distance(currentPartPos0, DrawPoint);
            currentPart!.SetPos(currentPartPos0, Math.Clamp(currentDist, minPartHeight, maxPartHeight), TurnTo(DrawPoint));
        }
        else
        {
            SetPulseAnim(true);
            currentDist = Vector2.Distance(currentPartPos0, DrawPoint);
        }
        if (currentDist <= maxPartHeight)
            return;
        // Must come before NextPart, which begins at DrawPoint. If the finger is 60 away and the
        // most is 55, the piece ends at 55 and measuring starts afresh there, so the 5 left over
        // are dropped.
        ResetPointerStartPos(currentPart!);
        NextPart();
    }

    /// <summary>Degrees by which a piece that begins here is turned to lead there; right on, if that says nothing.</summary>
    float TurnTo(Vector2 there)
    {
        var way = there - currentPartPos0;
        // A turn of 0 points up and grows anticlockwise, hence -X: a way of (10, 0) gives -90,
        // which SetPos wraps to 270, and (10, 10) gives -45, so 315.
        return way.Length() < 1 ? currentPart!.currentRot : float.RadiansToDegrees(MathF.Atan2(-way.X, way.Y));
    }

    void NextPart()
    {
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.resultPageTick, 0.7f, pitchStart + pitchDelta * partIndex);
        Vibration.PlayMediumVibe();
        var before = currentPart;
        if (partIndex <= Allowed)
        {
            currentPartPos0 = DrawPoint;
            // Allowed is at most Pieces - 1, so even the extra piece at index Allowed lies within
            // lineParts.
            currentPart = lineParts[partIndex];
            float straightOn = partIndex > 0 ? lineParts[partIndex - 1].currentRot : 270;
            partIndex++;
            currentPart.Object.SetActive(true);
            currentPart.SetPos(currentPartPos0, minPartHeight, straightOn);
            if (before is not null)
                before.completed = true;
        }
        else
        {
            currentPart = lineParts[Allowed - 1];
            currentPart.Object.SetActive(true);
            currentPart.completed = true;
        }
        // Comes after completed is set, as both the ramp and the count go by completed pieces.
        InitRamp();
        SetChunkText();
    }

    public bool CanMakeUndo => partIndex > 0;

    public void Undo() => Undo(withSound: true);

    void Undo(bool withSound)
    {
        if (!CanMakeUndo)
            return;
        // Lowered first, partIndex is both the index of the piece to put away and the count of
        // those left.
        PutAway(lineParts[--partIndex]);
        if (partIndex == 0)
        {
            ResetLine();
            return;
        }
        if (withSound)
            SfxManager.Instance?.PlaySound(SfxManager.ClipType.buttonDown, 0.5f);
        GoOnFrom(lineParts[partIndex - 1]);
        if (partIndex < Allowed)
            SetPulseAnim(false);
    }

    void GoOnFrom(LinePart end)
    {
        ResetPointerStartPos(end);
        currentPart = null;
        currentDist = 0;
        InitRamp();
        SetChunkText();
    }

    void PutAway(LinePart part)
    {
        part.completed = false;
        part.Object.SetActive(false);
        ((RectTransform)part.Transform).AnchoredPosition = partDefaultPos;
    }

    /// <summary>Takes all pieces off the tablet.</summary>
    public void ResetLine()
    {
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.buttonDown, 0.5f);
        SetKeys(false);
        foreach (var part in lineParts)
            PutAway(part);
        currentPart = null;
        partIndex = 0;
        handPointer.AnchoredPosition = handPointerDefaultPos;
        // No piece is completed by now, so InitRamp hands over NoPiece for each and can't bring up
        // the hint that HideTapHint takes away next.
        InitRamp();
        HideTapHint();
        SetChunkText();
        SetPulseAnim(false);
    }
}
