using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.UI.Fonts;

namespace Tumble.UI;

/// <summary>What a text lies on. On a key it takes the key's colours by itself.</summary>
public enum TextLook
{
    /// <summary>On a panel: dark, without an outline.</summary>
    Plain,

    /// <summary>On a panel, said more quietly.</summary>
    Soft,

    /// <summary>Over the world: white, with ink round it and below it.</summary>
    World,
}

public enum TextAnchor { UpperLeft, UpperCentre, UpperRight, MiddleLeft, MiddleCentre, MiddleRight, LowerLeft, LowerCentre, LowerRight }

/// <summary>A text in its rectangle. It never hides a letter: what doesn't fit stands out, unless it may wrap or shrink.</summary>
public class UiText : Graphic, ILayoutInput, IRectResized
{
    readonly TextSetting setting = new();
    string text = "";
    Font? font;
    float fontSize = 40, lineSpacing = 1, shownSize;
    FontStyle style;
    bool isRich = true, wraps = true, bestFit, isStale = true;

    public TextLook look;

    /// <summary>Where it stands in its rectangle. Left and right change places where the rectangle mirrors.</summary>
    public TextAnchor anchor = TextAnchor.MiddleCentre;

    public UiText()
    {
        colour = default;   // as the look has it
        catchesPointer = false;
    }

    [Stored] public virtual string Text { get => text; set => Show(value); }

    /// <summary>By the name of its file, such as "Rubik-900".</summary>
    [Stored] public virtual Font Font { get => font ?? Font.Default; set => Set(ref font, value); }

    [Stored] public float FontSize { get => fontSize; set => Set(ref fontSize, value); }
    [Stored] public FontStyle Style { get => style; set => Set(ref style, value); }

    /// <summary>From line to line, as a part of the font's own line height.</summary>
    [Stored] public float LineSpacing { get => lineSpacing; set => Set(ref lineSpacing, value); }

    /// <summary>Whether marks such as &lt;b&gt; are obeyed rather than shown.</summary>
    [Stored] public bool RichText { get => isRich; set => Set(ref isRich, value); }

    /// <summary>Breaks lines that are wider than the rectangle.</summary>
    [Stored] public bool Wraps { get => wraps; set => Set(ref wraps, value); }

    /// <summary>Makes the letters smaller until the text fits its rectangle.</summary>
    [Stored] public bool BestFit { get => bestFit; set => Set(ref bestFit, value); }

    /// <summary>The size of the letters as they are shown.</summary>
    public float ShownFontSize { get { Arrange(); return shownSize; } }

    public int LineCount { get { Arrange(); return setting.Lines.Count; } }

    /// <summary>The width of the widest line as the text is shown.</summary>
    public float ShownWidth { get { Arrange(); return setting.Width; } }

    public int LayoutVersion { get; private set; }

    /// <summary>The width that it needs without breaking a line that the text doesn't break itself.</summary>
    public virtual float PreferredWidth => preferredWidth;
    public virtual float PreferredHeight => preferredHeight;

    float preferredWidth, preferredHeight;

    public virtual void MeasureWidth()
    {
        setting.Set(text, Font, fontSize, style, isRich, lineSpacing, float.PositiveInfinity);
        isStale = true;
        preferredWidth = setting.Width;
    }

    public virtual void MeasureHeight()
    {
        Arrange();
        preferredHeight = setting.Height;
    }

    public virtual void OnRectResized() => isStale = true;

    /// <summary>How wide another text would be in its place, on one line.</summary>
    public float WidthOf(string other)
    {
        isStale = true;
        setting.Set(other, Font, fontSize, style, isRich, lineSpacing, float.PositiveInfinity);
        return setting.Width;
    }

    /// <summary>Shows a text without a derived class having its say.</summary>
    protected void Show(string value) => Set(ref text, value ?? "");

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        isStale = true;
        LayoutVersion++;
    }

    void Arrange()
    {
        if (!isStale)
            return;
        isStale = false;
        var size = Rect.Size;
        shownSize = fontSize;
        SetLines(size.X);
        if (bestFit && !Fits(size))
            Shrink(size);
        if (setting.Lines.Count > 1 && wraps && Column == 1)
            Balance(size.X);
    }

    void SetLines(float width) =>
        setting.Set(text, Font, shownSize, style, isRich, lineSpacing, wraps ? width : float.PositiveInfinity);

    bool Fits(Vector2 size) => setting.Width <= size.X + 0.5f && setting.Height * 0.85f <= size.Y + 0.5f;   // the rest of a line is empty

    void Shrink(Vector2 size)
    {
        const int Steps = 7;
        float low = 0, high = fontSize;
        for (int i = 0; i < Steps; i++)
        {
            shownSize = (low + high) / 2;
            SetLines(size.X);
            if (Fits(size))
                low = shownSize;
            else
                high = shownSize;
        }
        shownSize = MathF.Max(low, 1);
        SetLines(size.X);
    }

    /// <summary>Centred lines look best about equally long: as narrow as the same number of them allows.</summary>
    void Balance(float width)
    {
        const int Steps = 6;
        int lines = setting.Lines.Count;
        float low = width / 2, high = width;
        for (int i = 0; i < Steps; i++)
        {
            float middle = (low + high) / 2;
            SetLines(middle);
            if (setting.Lines.Count > lines || setting.Width > middle + 0.5f)
                low = middle;
            else
                high = middle;
        }
        SetLines(high);
    }

    int Column => (int)anchor % 3;

    protected internal override void Draw(UiPainter painter)
    {
        Arrange();
        if (setting.Letters.Count == 0)
            return;
        var key = look == TextLook.World || colour != default ? null : painter.Key;
        var face = colour != default ? colour
            : key?.Text ?? look switch { TextLook.World => Colour.White, TextLook.Soft => Theme.SoftText, _ => Theme.Text };
        if (key is { IsOutlined: true } on)
            DrawOutlined(painter, face, on.Lip, 4.5f, 5);
        else if (look == TextLook.World)
            DrawOutlined(painter, face, Theme.Ink.WithAlpha(face.A), shownSize < 70 ? 5.5f : 8, shownSize < 70 ? 4 : 7);
        else
            DrawLetters(painter, face, 0, 0);
    }

    void DrawOutlined(UiPainter painter, Colour face, Colour edge, float outline, float drop)
    {
        DrawLetters(painter, edge, outline, drop);
        DrawLetters(painter, face, 0, 0);
    }

    void DrawLetters(UiPainter painter, Colour face, float outline, float drop)
    {
        var rect = Rect.Rect;
        int row = (int)anchor / 3, column = Column;
        if (column != 1 && Rect.IsMirrored)
            column = 2 - column;
        float ascent = Font.Ascent * shownSize;
        float top = rect.Max.Y - (rect.Height - setting.Height) * row / 2;
        var lines = setting.Lines;
        var letters = setting.Letters;
        for (int i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            var start = new Vector2(rect.X + (rect.Width - line.Width) * column / 2, top - ascent - line.Y);
            for (int k = line.First; k < line.End; k++)
            {
                var letter = letters[k];
                painter.Draw(letter, start + new Vector2(letter.X, letter.Y), outline > 0 ? face : letter.Colour ?? face, outline, drop);
            }
        }
    }
}
