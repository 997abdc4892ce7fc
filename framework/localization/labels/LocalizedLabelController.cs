using System.Globalization;
using Talvori.Localization.Direction;
using Talvori.Utility;
using Tumble.UI.Fonts;

namespace Talvori.Localization.Internal;

/// <summary>
/// What a label says, and its way to the screen: translated, filled with parameters, in the right letter case and font, broken and shrunk
/// into the label's box. Every change lays it out at once; a new language does too.
/// </summary>
public sealed class LocalizedLabelController : ILanguageChangeObserver
{
    /// <summary>Whether lines may break to keep the letters large.</summary>
    public WrapMode wrapMode;

    /// <summary>Shows <see cref="nonLocalizedText"/> as it is, rather than the translation of a key.</summary>
    public bool useNonLocalizedTextInput;

    public string nonLocalizedText = "";

    /// <summary>Chooses the font for such a text by the language too, so that it looks like the translated ones beside it.</summary>
    public bool useLanguageFontForNonLocalized;

    public string localizedStringKey = "";

    /// <summary>What {0}, {1} ... in the text stand for.</summary>
    public List<string> parameters = [];

    /// <summary>No more lines than this; 0 is any number.</summary>
    public int maxWrapLines;

    public TextCaseFormat caseFormat;

    ILocalizedLabel? label;
    LabelTypesetter? typesetter;
    Font? initialFont;
    bool isDirty = true;

    public float PreferredWidth { get; private set; }
    public float PreferredHeight { get; private set; }

    /// <summary>The label's own font lacks letters of the text.</summary>
    public bool UsingReplacementFont { get; private set; }

    public bool RegisteredInLocalizationService { get; private set; }

    public Font? InitialFont { get => initialFont; set { initialFont = value; MarkDirty(); } }

    public void Initialize(ILocalizedLabel owner)
    {
        label = owner;
        typesetter = new LabelTypesetter(owner);
        initialFont = owner.Font;
        Core.InitializationSucceeded += OnServicesStarted;   // it may be here before the framework, and outlives its restarts
        RegisterToLanguageChanges();
    }

    public void Deinitialize()
    {
        Core.InitializationSucceeded -= OnServicesStarted;
        UnregisterFromLanguageChanges();
    }

    /// <summary>Shows the translation of a key.</summary>
    public void SetText(string? key, params ReadOnlySpan<string> values)
    {
        if (key is null)
            Log.Warning("Setting null reference as a key. Make sure this was intended!", label?.Context);
        isDirty |= useNonLocalizedTextInput || localizedStringKey != key;
        useNonLocalizedTextInput = false;
        localizedStringKey = key ?? "";
        SetParameters(values);
    }

    /// <summary>Shows a text as it is.</summary>
    public void SetNonLocalizedText(string? text, params ReadOnlySpan<string> values)
    {
        if (text is null)
            Log.Warning("Setting null reference as a text. Make sure this was intended!", label?.Context);
        isDirty |= !useNonLocalizedTextInput || nonLocalizedText != text;
        useNonLocalizedTextInput = true;
        nonLocalizedText = text ?? "";
        SetParameters(values);
    }

    /// <summary>
    /// Sets the first values of the text; the others stay. The same values again cost nothing, so that it may be called in every frame.
    /// </summary>
    public void SetParameters(params ReadOnlySpan<string> values)
    {
        for (int i = 0; i < values.Length; i++)
            Put(i, values[i]);
        UpdateIfDirty();
    }

    public void SetParameterValue(int index, string value)
    {
        if (index < 0)
        {
            Exceptions.Throw(new ArgumentException("Index has to be greater than 0"));
            return;
        }
        Put(index, value);
        UpdateIfDirty();
    }

    public void MarkDirty()
    {
        isDirty = true;
        UpdateIfDirty();
    }

    /// <summary>Lays the text out. Before the framework is up, and while the label is off, that has to wait.</summary>
    public void UpdateIfDirty()
    {
        if (!isDirty || label is not { IsActive: true } || initialFont is null)
            return;
        if (!RegisteredInLocalizationService)
            RegisterToLanguageChanges();
        if (!Core.IsInitialized)
            return;
        isDirty = false;

        string logical = TextUtility.ToCase(GetTranslatedString(), caseFormat, Core.Localization?.ActiveLanguage?.CultureInfo ?? CultureInfo.CurrentCulture);
        bool isReordered = TextUtility.IsAnyCharacterRightToLeft(logical);
        ChooseFont(isReordered ? VisualOrder.Of(logical) : logical);

        var (paragraph, scale) = (typesetter!.Read(logical), 1f);
        if (label.Resize && logical.Length > 0)
            (paragraph, scale) = typesetter.Fit(paragraph, wrapMode, maxWrapLines);
        (PreferredWidth, PreferredHeight) = (typesetter.Measure(paragraph).X, typesetter.Measure(paragraph).Y);
        string shown = LabelTypesetter.Write(paragraph);
        label.ApplyScale(scale);
        label.SetText(isReordered ? VisualOrder.Of(shown) : shown);
        label.Updated();
    }

    public void RegisterToLanguageChanges()
    {
        if (!RegisteredInLocalizationService)
            Core.Localization?.RegisterILanguageChangeObserver(this);
    }

    public void UnregisterFromLanguageChanges()
    {
        if (RegisteredInLocalizationService)
            Core.Localization?.UnregisterILanguageChangeObserver(this);
    }

    /// <summary>It may be registered with a service of before, which was about to end.</summary>
    void OnServicesStarted()
    {
        Core.Localization?.RegisterILanguageChangeObserver(this);
        MarkDirty();
    }

    void ILanguageChangeObserver.OnRegisteredToLanguageChanges() => RegisteredInLocalizationService = true;
    void ILanguageChangeObserver.OnUnregisteredFromLanguageChanges() => RegisteredInLocalizationService = false;
    void ILanguageChangeObserver.OnLanguageChanged(ILanguage language) => MarkDirty();

    void Put(int index, string value)
    {
        while (parameters.Count <= index)
            parameters.Add("");
        isDirty |= parameters[index] != value;
        parameters[index] = value;
    }

    string GetTranslatedString()
    {
        string unfilled = useNonLocalizedTextInput ? nonLocalizedText : localizedStringKey;
        var service = useNonLocalizedTextInput ? null : Core.Localization;
        if (parameters.Count == 0)
            return service?.GetString(unfilled) ?? unfilled;
        try
        {
            string[] values = [.. parameters];
            return service is not null ? service.GetStringFormat(unfilled, values) : useNonLocalizedTextInput ? string.Format(unfilled, values) : unfilled;
        }
        catch (FormatException e)
        {
            Log.ErrorFormat(label!.Context, "Incorrect parameters count ({0}) in label using translated string key \"{1}\". FormatException message: {2}",
                parameters.Count, localizedStringKey, e.Message);
            return service?.GetString(unfilled) ?? unfilled;
        }
    }

    void ChooseFont(string visual)
    {
        if (visual.Length == 0)
            return;
        var font = (!useNonLocalizedTextInput || useLanguageFontForNonLocalized) && Core.Localization is { ActiveLanguage: not null } service
            ? service.ValidateFontForCurrentLanguage(initialFont!)
            : FontUtility.ValidateText(initialFont!, visual);
        if (font != label!.Font)
        {
            UsingReplacementFont = font != initialFont;
            label.Font = font;
        }
        if (!font.Prepare(visual, label.FontSize, label.FontStyle))
        {
            Log.Error("Could not fetch characters in font. Requested string in next log.", label.Context);
            Log.Error(visual, label.Context);
        }
    }
}
