using Talvori.Utility;

namespace Talvori.Privacy;

/// <summary>A class of views, and all that the configuration asks it for.</summary>
sealed class ConsentViewInfo(Type type)
{
    public Type Type { get; } = type;
    public ConsentType ConsentType { get; set; }

    /// <summary>Which question comes first: the one that the law asks for.</summary>
    public int Priority => ConsentType.HasFlag(ConsentType.Legal) ? 0 : 1;

    public IConsentView CreateView() => (IConsentView)ReflectionUtility.CreateInstance(Type)!;

    /// <summary>In the order of asking. What names no view, or something else, is left out; the latter is logged.</summary>
    public static List<ConsentViewInfo> Of(ConsentConfigNode configuration)
    {
        var infos = new Dictionary<string, ConsentViewInfo>();
        foreach (var entry in configuration.consentTypeViewConfigurations)
        {
            string name = entry.consentViewTypeName;
            if (name.Length == 0)
                continue;
            if (!infos.TryGetValue(name, out var info))
            {
                if (ReflectionUtility.GetTypeIncludingFormerNames(name) is not { IsAbstract: false } type || !type.IsAssignableTo(typeof(IConsentView)))
                {
                    Log.ErrorFormat("{0} consent view type '{1}' not found. Check '{2}'.", nameof(ConsentService), name, nameof(ConsentConfigNode));
                    continue;
                }
                infos[name] = info = new ConsentViewInfo(type);
            }
            info.ConsentType |= entry.consentType;
        }
        List<ConsentViewInfo> sorted = [.. infos.Values];
        sorted.Sort(static (a, b) => a.Priority - b.Priority);
        return sorted;
    }
}
