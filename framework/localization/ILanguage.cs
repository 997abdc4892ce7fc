using System.Globalization;

namespace Talvori.Localization;

public interface ILanguage
{
    /// <summary>The English name, by which it is chosen and stored.</summary>
    string Name { get; }

    /// <summary>The name in the language itself.</summary>
    string TranslatedName { get; }

    bool RightToLeft { get; }

    /// <summary>How numbers and letter case are written.</summary>
    CultureInfo CultureInfo { get; }
}
