namespace Talvori.Data;

/// <summary>One entry for each property.</summary>
public sealed class DictionaryContainerFormatter : DictionaryProviderFormatter;
