using System.Globalization;
using Talvori.Localization.Internal;
using Talvori.UI.Internal;
using Talvori.Utility;
using Tumble.Objects;
using Tumble.UI;
using Tumble.UI.Fonts;

namespace Talvori.UI;

/// <summary>
/// A text of the screen in the player's language. It breaks into lines and gets smaller so that it fits its rectangle. Give it a key to
/// translate, or a text to show as it is.
/// </summary>
public class Label : UiText, ILabel, ILocalizedLabel, IContentContainer<string>, IContentContainer<int>, IContentContainer<float>
{
    /// <summary>Whether the text gets smaller to fit the rectangle.</summary>
    public bool fitToTransform = true;

    readonly LocalizedLabelController labelController = new();
    bool isInitialized;

    public Label() => RichText = false;

    public event Action<ILocalizedLabel>? FontChanged;

    /// <summary>What is shown. A text that is set is shown as it is.</summary>
    public override string Text { get => base.Text; set => SetTextDirectly(value); }

    /// <summary>The key of the text to show.</summary>
    [Stored, FormerName("key")]
    public string LocalizedStringKey
    {
        get => labelController.localizedStringKey;
        set => Change(ref labelController.localizedStringKey, value);
    }

    /// <summary>What {0}, {1} ... in the text stand for.</summary>
    [Stored]
    public List<string> Parameters
    {
        get => labelController.parameters;
        set
        {
            labelController.parameters = value;
            labelController.MarkDirty();
        }
    }

    /// <summary>The text that is shown in place of a translation.</summary>
    [Stored] public string NonLocalizedText { get => labelController.nonLocalizedText; set => Change(ref labelController.nonLocalizedText, value); }
    [Stored] public bool UseNonLocalizedTextInput { get => labelController.useNonLocalizedTextInput; set => Change(ref labelController.useNonLocalizedTextInput, value); }

    /// <summary>Gives such a text the font of the translated ones beside it, also where its own has all letters.</summary>
    [Stored]
    public bool UseLanguageFontForNonLocalized
    {
        get => labelController.useLanguageFontForNonLocalized;
        set => Change(ref labelController.useLanguageFontForNonLocalized, value);
    }

    /// <summary>Whether lines may break so that the letters stay large.</summary>
    [Stored] public WrapMode Wrapping { get => labelController.wrapMode; set => Change(ref labelController.wrapMode, value); }

    /// <summary>No more lines than this; 0 is any number.</summary>
    [Stored] public int MaxWrapLines { get => labelController.maxWrapLines; set => Change(ref labelController.maxWrapLines, value); }
    [Stored] public TextCaseFormat CaseFormat { get => labelController.caseFormat; set => Change(ref labelController.caseFormat, value); }

    /// <summary>The size of the letters as long as there is room; at first the font size of the text.</summary>
    [Stored] public float DefaultFontSize { get => defaultFontSize; set => Change(ref defaultFontSize, value); }
    float defaultFontSize;

    public override Font Font
    {
        get => base.Font;
        set
        {
            if (ReferenceEquals(value, base.Font))
                return;
            base.Font = value;
            labelController.InitialFont = value;
        }
    }

    public override float PreferredWidth => fitToTransform ? Math.Max(labelController.PreferredWidth, base.PreferredWidth) : base.PreferredWidth;
    public override float PreferredHeight => fitToTransform ? Math.Max(labelController.PreferredHeight, base.PreferredHeight) : base.PreferredHeight;

    string IContentContainer<string>.Content { get => Text; set => SetTextDirectly(value); }

    int IContentContainer<int>.Content
    {
        get => int.TryParse(Text, out int value) ? value : 0;
        set => SetTextDirectly(value.ToString());
    }

    float IContentContainer<float>.Content
    {
        get => float.TryParse(Text, NumberStyles.Any, CultureInfo.InvariantCulture, out float value) ? value : 0;
        set => SetTextDirectly(value.ToString(CultureInfo.InvariantCulture));
    }

    float ILocalizedLabel.MaximumWidth => Rect.Size.X;
    float ILocalizedLabel.MaximumHeight => Rect.Size.Y;
    float ILocalizedLabel.FontSize => defaultFontSize;
    float ILocalizedLabel.SpaceWidth => WidthOf(" ") / FontSize * defaultFontSize;
    bool ILocalizedLabel.Resize => fitToTransform;
    bool ILocalizedLabel.IsActive => isInitialized && IsOn;
    bool ILocalizedLabel.SupportRichText => RichText;
    FontStyle ILocalizedLabel.FontStyle => Style;
    EngineObject ILocalizedLabel.Context => Object;
    float ILocalizedLabel.FontPixelScale => 1;

    Font ILocalizedLabel.Font
    {
        get => base.Font;
        set
        {
            FontChanged?.Invoke(this);
            base.Font = value;
        }
    }

    public void SetText(string key, params ReadOnlySpan<string> parameters) => labelController.SetText(key, parameters);
    public void SetTextDirectly(string text, params ReadOnlySpan<string> parameters) => labelController.SetNonLocalizedText(text, parameters);
    public void SetParameter(int index, string value) => labelController.SetParameterValue(index, value);
    public void SetParameters(params ReadOnlySpan<string> parameters) => labelController.SetParameters(parameters);

    void ILocalizedLabel.ApplyScale(float scale) => FontSize = Math.Max(1, MathF.Floor(defaultFontSize * scale));
    void ILocalizedLabel.SetText(string text) => Show(text);
    void ILocalizedLabel.Updated() => UpdatedInternal();

    /// <summary>Called after each layout.</summary>
    protected virtual void UpdatedInternal() { }

    protected override void OnEnabled()
    {
        if (isInitialized)
        {
            labelController.UpdateIfDirty();
            return;
        }
        isInitialized = true;
        if (defaultFontSize <= 0)
            defaultFontSize = FontSize;
        if (fitToTransform)
            Wraps = BestFit = false;
        labelController.Initialize(this);
        labelController.UpdateIfDirty();
    }

    protected override void OnDestroyed()
    {
        if (isInitialized)
            labelController.Deinitialize();
    }

    public override void OnRectResized()
    {
        base.OnRectResized();
        labelController.MarkDirty();
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        labelController.MarkDirty();
    }
}
