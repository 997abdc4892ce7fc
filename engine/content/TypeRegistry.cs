using System.Reflection;
using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Content;

/// <summary>
/// The program's own types by name, for everything that names types in data: scene files, configuration, JSON and stored settings.
/// Nothing outside it can be created from data. Types keep the order in which they were added.
/// </summary>
public static class TypeRegistry
{
    static readonly List<Type> all = [];
    static readonly Dictionary<string, Type> byFullName = [];
    static readonly Dictionary<string, Type> byFormerName = [];
    static readonly Dictionary<string, Type?> componentsByShortName = [];
    static readonly Dictionary<Type, string> modules = [];
    static readonly HashSet<Assembly> assemblies = [];

    static TypeRegistry() => Add(typeof(TypeRegistry).Assembly, static _ => "Tumble");

    public static IReadOnlyList<Type> All => all;

    /// <summary>Adds an assembly's types in the order in which they are declared; those in <paramref name="first"/> go before. Twice does no harm.</summary>
    /// <param name="moduleOf">The module that a type's name carries in stored data. It must never change once players have data.</param>
    public static void Add(Assembly assembly, Func<Type, string> moduleOf, params ReadOnlySpan<Type> first)
    {
        if (!assemblies.Add(assembly))
            return;
        foreach (var type in first)
            Add(type, moduleOf(type));
        foreach (var type in assembly.GetTypes())
            if (!type.Name.StartsWith('<'))
                Add(type, moduleOf(type));
    }

    public static void Add(Type type, string module)
    {
        if (type.FullName is null || !byFullName.TryAdd(type.FullName, type))
            return;
        all.Add(type);
        modules[type] = module;
        if (type.IsDefined(typeof(FormerNameAttribute), inherit: false))   // asked first, since it is far quicker
            foreach (var former in type.GetCustomAttributes<FormerNameAttribute>(inherit: false))
                AddFormerName(type, former.Name);
        if (typeof(Component).IsAssignableFrom(type) && !type.IsAbstract && !componentsByShortName.TryAdd(type.Name, type))
            componentsByShortName[type.Name] = null;   // two of that name: only the full one will do
    }

    /// <summary>False if the name already stands for another type; the first one keeps it.</summary>
    public static bool AddFormerName(Type type, string name)
    {
        if (byFormerName.TryAdd(name, type) || byFormerName[name] == type)
            return true;
        EngineLog.Error($"\"{name}\" can't be a former name of {type}: it is one of {byFormerName[name]}");
        return false;
    }

    public static Type? Find(string fullName) => byFullName.GetValueOrDefault(fullName);

    public static Type? FindFormer(string name) => byFormerName.GetValueOrDefault(name);

    /// <summary>A component as scene files name it: by its short name, or by its full one where two share the short.</summary>
    public static Type? FindComponent(string name)
    {
        var type = componentsByShortName.GetValueOrDefault(name) ?? Find(name) ?? FindFormer(name);
        return type is not null && typeof(Component).IsAssignableFrom(type) && !type.IsAbstract ? type : null;
    }

    /// <summary>The module of a program type, else its assembly's name.</summary>
    public static string ModuleOf(Type type) => modules.GetValueOrDefault(type) ?? type.Assembly.GetName().Name!;

    /// <summary>"Full.Name, Module": the form that data holds.</summary>
    public static string NameOf(Type type) => $"{type.FullName}, {ModuleOf(type)}";
}
