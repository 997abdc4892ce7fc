using Tumble.Objects;
using Tumble.UI.Fonts;

namespace Talvori.Localization.Internal;

/// <summary>Something with a box that shows a text: what the layout needs to know of it, and tells it.</summary>
public interface ILocalizedLabel
{
    /// <summary>Raised before the layout gives it a font that has the letters of another language.</summary>
    event Action<ILocalizedLabel>? FontChanged;

    float MaximumWidth { get; }
    float MaximumHeight { get; }
    float LineSpacing { get; }

    /// <summary>Of the letters as long as there is room.</summary>
    float FontSize { get; }

    /// <summary>How wide a space is at that size.</summary>
    float SpaceWidth { get; }

    /// <summary>Whether texts that are too large get smaller, or break into lines.</summary>
    bool Resize { get; }

    /// <summary>The label is on. Without that there is no layout; it asks again when it comes on.</summary>
    bool IsActive { get; }

    /// <summary>Whether marks such as &lt;b&gt; are obeyed, and so have no width.</summary>
    bool SupportRichText { get; }

    Font Font { get; set; }
    FontStyle FontStyle { get; }

    /// <summary>What log lines are about.</summary>
    EngineObject Context { get; }

    /// <summary>How many units of the box a unit of the font is.</summary>
    float FontPixelScale { get; }

    /// <param name="scale">1 is the full font size.</param>
    void ApplyScale(float scale);

    void SetText(string text);

    /// <summary>Called after each layout.</summary>
    void Updated();
}
