using System.Globalization;
using Tumble.UI;

namespace Hurtle.Modes.LiveOps;

/// <summary>A straight piece of the drawn line: a rectangle that stands on its lower end and is turned to where it leads.</summary>
public sealed class LinePart : Component
{
    /// <summary>A mark at the far end of the piece.</summary>
    public RectTransform endPos = null!;

    /// <summary>The piece's surface, whose colour says whether it still follows the finger.</summary>
    public Panel? deck;
    public Colour following = Colour.White.WithAlpha(0.5f), placed = Colour.White;

    RectTransform Rect => (RectTransform)Transform;

    /// <summary>The piece lies in its place, and counts for the ramp.</summary>
    public bool completed
    {
        get;
        set
        {
            field = value;
            if (Alive(deck))
                deck.colour = value ? placed : following;
        }
    }

    /// <summary>The piece's lower end in the drawing, its size, and its turn from 0 to 360 degrees: 270 leads to the right.</summary>
    public Vector2 currentPos { get; private set; }

    /// <inheritdoc cref="currentPos"/>
    public Vector2 currentSize { get; private set; }

    /// <inheritdoc cref="currentPos"/>
    public float currentRot { get; private set; }

    public Vector3 GetEndWorldPos() => endPos.Position;

    public void SetPos(Vector2 start, float length, float turn)
    {
        currentPos = start;
        currentSize = Rect.SizeDelta with { Y = length };
        currentRot = Angles.Wrap360(turn);
        Rect.SizeDelta = currentSize;
        Rect.AnchoredPosition = start;
        Rect.LocalEuler = new Vector3(0, 0, currentRot);
    }

    /// <summary>Lies as it was authored.</summary>
    public void Settle() => SetPos(Rect.AnchoredPosition, Rect.SizeDelta.Y, Rect.LocalEuler.Z);

    /// <summary>The piece as it is kept in players' files: numbers stand in the notation of the device's language.</summary>
    public string GetStringValue() =>
        string.Format(CultureInfo.CurrentCulture, "{0:G7};{1:G7};{2:G7};{3:G7}", currentPos.X, currentPos.Y, currentSize.Y, currentRot);

    /// <returns>False if that is no piece; then it hides.</returns>
    public bool SetStringValue(string text)
    {
        string[] fields = text.Split(';');
        Span<float> values = stackalloc float[4];
        bool isPiece = fields.Length >= values.Length;
        for (int i = 0; isPiece && i < values.Length; i++)
            isPiece = TryParse(fields[i], out values[i]);
        Object.SetActive(isPiece);
        if (isPiece)
            SetPos(new Vector2(values[0], values[1]), values[2], values[3]);
        return isPiece;
    }

    /// <summary>The language may have changed since it was written, and the decimal sign with it.</summary>
    static bool TryParse(string text, out float value) =>
        (float.TryParse(text, NumberStyles.Float, CultureInfo.CurrentCulture, out value)
            || float.TryParse(text.Replace(',', '.'), NumberStyles.Float, CultureInfo.InvariantCulture, out value)) && float.IsFinite(value);
}
