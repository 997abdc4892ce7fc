using Talvori.Localization.Internal;
using Talvori.UI.Internal;
using Talvori.Utility;
using Tumble.Objects;
using Tumble.UI;
using Tumble.UI.Fonts;

namespace Talvori.Localization;

/// <summary>Keeps the <see cref="WorldText"/> of its object in the player's language, and within a box.</summary>
public class LocalizedWorldText : Component, ILabel, ILocalizedLabel
{
    /// <summary>The box that the text must fit, in metres.</summary>
    public float maximumWidth, maximumHeight;

    /// <summary>The character size as long as there is room; at first that of the <see cref="WorldText"/>.</summary>
    public float defaultCharacterScale;

    readonly LocalizedLabelController labelController = new();
    WorldText? text;

    public event Action<ILocalizedLabel>? FontChanged;

    /// <summary>The key of the text to show.</summary>
    [Stored, FormerName("key")]
    public string LocalizedStringKey
    {
        get => labelController.localizedStringKey;
        set => Change(ref labelController.localizedStringKey, value);
    }

    /// <summary>What {0}, {1} ... in the text stand for.</summary>
    [Stored] public List<string> Parameters { get => labelController.parameters; set => Change(ref labelController.parameters, value); }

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

    /// <summary>The designer's font. One that is set on the <see cref="WorldText"/> itself lasts only until the next layout.</summary>
    public Font Font
    {
        get => labelController.InitialFont ?? Font.Default;
        set
        {
            Get<WorldText>()?.Font = value;
            labelController.InitialFont = value;
        }
    }

    public float MaxWidth { get => maximumWidth; set => Change(ref maximumWidth, value); }
    public float MaxHeight { get => maximumHeight; set => Change(ref maximumHeight, value); }

    float ILocalizedLabel.MaximumWidth => maximumWidth / defaultCharacterScale;
    float ILocalizedLabel.MaximumHeight => maximumHeight / defaultCharacterScale;
    float ILocalizedLabel.LineSpacing => text!.LineSpacing;
    float ILocalizedLabel.FontSize => text!.FontSize;
    float ILocalizedLabel.SpaceWidth => text!.Font.Advance(' ', text.FontSize, text.Style);
    bool ILocalizedLabel.Resize => true;
    bool ILocalizedLabel.IsActive => text.OrNull() is not null && IsOn;
    bool ILocalizedLabel.SupportRichText => false;
    FontStyle ILocalizedLabel.FontStyle => text!.Style;
    EngineObject ILocalizedLabel.Context => Object;
    float ILocalizedLabel.FontPixelScale => 0.1f;

    Font ILocalizedLabel.Font
    {
        get => text!.Font;
        set
        {
            FontChanged?.Invoke(this);
            text!.Font = value;
        }
    }

    public void SetText(string key, params ReadOnlySpan<string> parameters) => labelController.SetText(key, parameters);
    public void SetTextDirectly(string value, params ReadOnlySpan<string> parameters) => labelController.SetNonLocalizedText(value, parameters);
    public void SetParameter(int index, string value) => labelController.SetParameterValue(index, value);
    public void SetParameters(params ReadOnlySpan<string> parameters) => labelController.SetParameters(parameters);

    void ILocalizedLabel.ApplyScale(float scale) => text!.CharacterSize = defaultCharacterScale * scale;
    void ILocalizedLabel.SetText(string value) => text!.Text = value;
    void ILocalizedLabel.Updated() { }

    protected override void OnEnabled()
    {
        if (text is null)
        {
            text = Get<WorldText>();
            if (text is null)
            {
                Log.Error("There is no WorldText for the translation", this);
                return;
            }
            if (defaultCharacterScale <= 0)
                defaultCharacterScale = text.CharacterSize > 0 ? text.CharacterSize : 1;
            labelController.Initialize(this);
        }
        labelController.UpdateIfDirty();
    }

    protected override void OnDestroyed()
    {
        if (text is not null)
            labelController.Deinitialize();
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        labelController.MarkDirty();
    }
}
