using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI.Fonts;

namespace Tumble.UI;

/// <summary>How a text stands out from what is behind it.</summary>
public enum TextLook
{
    /// <summary>In the colours that go with the panel or key that it lies on.</summary>
    Plain,

    /// <summary>As <see cref="Plain"/>, but paler: for what matters less.</summary>
    Soft,

    /// <summary>Over the world: white, with ink round it and below it.</summary>
    World,
}

public enum TextAnchor { UpperLeft, UpperCentre, UpperRight, MiddleLeft, MiddleCentre, MiddleRight, LowerLeft, LowerCentre, LowerRight }

/// <summary>A text in its rectangle. It never hides a letter: what doesn't fit stands out, unless it may wrap or shrink.</summary>
public class UiText : Graphic, ILayoutInput, IRectResized
{
    /// <summary>More are cut: nobody reads them, and a text from afar could else stop the game.</summary>
    const int MostLetters = 5000;

    readonly TextSetting setting = new();
    string text = "";
    Font? font;
    float shownSize, preferredWidth, preferredHeight;
    bool isStale = true;

    public TextLook look;

    /// <summary>Where it stands in its rectangle. Left and right change places where the rectangle mirrors.</summary>
    public TextAnchor anchor = TextAnchor.MiddleCentre;

    public UiText()
    {
        colour = default;   // as the look has it; one that is given has no outline but over the world
        catchesPointer = false;
    }

    [Stored] public virtual string Text { get => text; set => Show(value); }

    /// <summary>By the name of its file, such as "Rubik-900".</summary>
    [Stored] public virtual Font Font { get => font ?? Font.Default; set => Set(ref font, value); }

    [Stored] public float FontSize { get; set => Set(ref field, value); } = 40;
    [Stored] public FontStyle Style { get; set => Set(ref field, value); }

    /// <summary>From line to line, as a part of the font's own line height.</summary>
    [Stored] public float LineSpacing { get; set => Set(ref field, value); } = 1;

    /// <summary>Whether marks such as &lt;b&gt; are obeyed rather than shown.</summary>
    [Stored] public bool RichText { get; set => Set(ref field, value); } = true;

    /// <summary>Breaks lines that are wider than the rectangle.</summary>
    [Stored] public bool Wraps { get; set => Set(ref field, value); } = true;

    /// <summary>Makes the letters smaller until the text fits its rectangle.</summary>
    [Stored] public bool BestFit { get; set => Set(ref field, value); }

    /// <summary>The size of the letters as they are shown.</summary>
    public float ShownFontSize { get { Arrange(); return shownSize; } }

    public int LineCount { get { Arrange(); return setting.Lines.Count; } }

    /// <summary>The width of the widest line as the text is shown.</summary>
    public float ShownWidth { get { Arrange(); return setting.Width; } }

    public int LayoutVersion { get; private set; }

    /// <summary>The width that it needs without breaking a line that the text doesn't break itself.</summary>
    public virtual float PreferredWidth => preferredWidth;
    public virtual float PreferredHeight => preferredHeight;

    TextForm Form => new(Font, FontSize, Style, RichText, LineSpacing, look == TextLook.World ? 0.08f : 0);   // outlines eat into the space between words

    int Column => (int)anchor % 3;

    public virtual void MeasureWidth() => preferredWidth = WidthOf(text);

    public virtual void MeasureHeight()
    {
        TextFit.Set(setting, text, Form, Rect.Size with { Y = float.PositiveInfinity }, Wraps, BestFit);
        isStale = true;
        preferredHeight = setting.Height;
    }

    public virtual void OnRectResized() => isStale = true;

    /// <summary>How wide another text would be in its place, on one line.</summary>
    public float WidthOf(string other)
    {
        isStale = true;
        setting.Set(other, Form, float.PositiveInfinity);
        return setting.Width;
    }

    /// <summary>Shows a text without a derived class having its say.</summary>
    protected void Show(string value)
    {
        value ??= "";
        if (value.Length > MostLetters)
        {
            EngineLog.Warning($"A text of {value.Length} letters is cut after {MostLetters}: \"{value.AsSpan(0, 100)}...\"", this);
            value = value[..MostLetters];
        }
        Set(ref text, value);
    }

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
        shownSize = TextFit.Set(setting, text, Form, Rect.Size, Wraps, BestFit);
        if (setting.Lines.Count > 1 && Wraps && Column == 1)
            TextFit.Balance(setting, text, Form with { Size = shownSize }, Rect.Size.X);
    }

    protected internal override void Draw(UiPainter painter)
    {
        Arrange();
        if (setting.Letters.Count == 0)
            return;
        if (look == TextLook.World)
        {
            bool isSmall = shownSize < 70;
            var face = colour == default ? Colour.White : colour;
            DrawLetters(painter, Theme.Ink.WithAlpha(face.A), isSmall ? 5.5f : 8, isSmall ? 4 : 7);
            DrawLetters(painter, face);
            return;
        }
        var lettering = painter.Lettering;
        if (colour == default && lettering.Outline.A > 0)
            DrawLetters(painter, lettering.Outline, outline: 4.5f, drop: 5);
        DrawLetters(painter, colour != default ? colour : look == TextLook.Soft ? lettering.Soft : lettering.Text);
    }

    void DrawLetters(UiPainter painter, Colour face, float outline = 0, float drop = 0)
    {
        var rect = Rect.Rect;
        int row = (int)anchor / 3, column = Column;
        if (column != 1 && Rect.IsMirrored)
            column = 2 - column;
        float top = rect.Max.Y - (rect.Height - setting.Height) * row / 2 - Font.Ascent * shownSize;
        var letters = setting.Letters;
        foreach (var line in setting.Lines)
        {
            var start = new Vector2(rect.X + (rect.Width - line.Width) * column / 2, top - line.Y);
            for (int i = line.First; i < line.End; i++)
            {
                var letter = letters[i];
                painter.Draw(letter, start + new Vector2(letter.X, letter.Y), outline > 0 ? face : letter.Colour ?? face, outline, drop);
            }
        }
    }
}
