using System.Diagnostics;
using System.Reflection;

namespace Talvori.FilteredLogger;

/// <summary>
/// Finds out who logs. A call in Talvori.Audio.AudioService.Play has the categories "Talvori", "Talvori.Audio",
/// "Talvori.Audio.AudioService" and "Talvori.Audio.AudioService.Play"; one in a class without namespace has the class's name alone.
/// </summary>
static class CallerCategories
{
    public static string[]? Find()
    {
        foreach (var frame in new StackTrace(1).GetFrames())
            if (frame.GetMethod() is { DeclaringType.FullName: not null } method
                && method.DeclaringType != typeof(Log) && method.DeclaringType != typeof(Logger) && method.DeclaringType != typeof(CallerCategories))
                return Of(method);
        return null;
    }

    static string[] Of(MethodBase method)
    {
        var type = method.DeclaringType!;
        string name = method.Name;
        // The compiler moves lambdas, iterators and async methods into types and methods called "<Method>..."; who wrote them means "Method".
        while (type.Name.StartsWith('<') && type.DeclaringType is { } outer)
        {
            name = InAngles(type.Name) ?? name;
            type = outer;
        }
        name = InAngles(name) ?? name;
        string typeName = type.IsGenericType && type.Name.IndexOf('`') is > 0 and var arity ? type.Name[..arity] : type.Name;
        if (string.IsNullOrEmpty(type.Namespace))
            return [typeName];

        string full = $"{type.Namespace}.{typeName}.{name}";
        var categories = new List<string>();
        for (int dot = full.IndexOf('.'); dot >= 0; dot = full.IndexOf('.', dot + 1))
            categories.Add(full[..dot]);
        categories.Add(full);
        return [.. categories];
    }

    static string? InAngles(string name) => name.StartsWith('<') && name.IndexOf('>') is > 1 and var end ? name[1..end] : null;
}
