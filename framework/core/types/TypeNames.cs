/*
 * Turns types into stored names and such names back into types. Write recurses through array
 * elements and generic arguments; Resolve takes a parsed name apart in the same way, down to
 * simple names that ResolveSimple looks up. One part that can't be resolved makes the whole name
 * null. Callers in ReflectionUtility first resolve by current names and only then, with formerToo,
 * by earlier ones.
 */
using System.Reflection.Metadata;
using Tumble.Content;

namespace Talvori.Utility;

/// <summary>
/// Types by the names that configuration and stored data write: "Full.Name, Module", lists of them, and generic types with their arguments.
/// Data can reach registered types and the plain ones below, and nothing else of the process.
/// </summary>
static class TypeNames
{
    /// <summary>
    /// Keys of generic types include the arity, as in "System.Collections.Generic.List`1", which is
    /// how a parsed definition spells its full name.
    /// </summary>
    static readonly Dictionary<string, Type> plain = new Type[]
    {
        typeof(object), typeof(string), typeof(bool), typeof(char), typeof(byte), typeof(sbyte), typeof(short), typeof(ushort), typeof(int), typeof(uint),
        typeof(long), typeof(ulong), typeof(float), typeof(double), typeof(decimal), typeof(DateTime), typeof(TimeSpan),
        typeof(Nullable<>), typeof(List<>), typeof(Dictionary<,>),
    }.ToDictionary(type => type.FullName!);

    public static string Write(Type type)
    {
        if (type.IsArray)
        {
            var element = type.GetElementType()!;
            string name = Write(element);
            // The marks go before the last ", " because generic arguments contain such separators
            // too. A two-dimensional array turns "Full.Name, Module" into "Full.Name[,], Module".
            return name.Insert(name.LastIndexOf(", ", StringComparison.Ordinal), $"[{new string(',', type.GetArrayRank() - 1)}]");
        }
        if (!type.IsConstructedGenericType)
            return TypeRegistry.NameOf(type);
        var definition = type.GetGenericTypeDefinition();
        // Each argument gets its own brackets, since it carries a comma and a module itself.
        string arguments = string.Join(',', type.GetGenericArguments().Select(argument => $"[{Write(argument)}]"));
        return $"{definition.FullName}[{arguments}], {TypeRegistry.ModuleOf(definition)}";
    }

    /// <summary>A name without module, arguments or list marks, whether the type has it or had it.</summary>
    public static Type? ResolveBare(string fullName) =>
        TypeRegistry.Find(fullName) ?? plain.GetValueOrDefault(fullName) ?? TypeRegistry.FindFormer(fullName);

    /// <param name="formerToo">Whether names count that a type had before.</param>
    public static Type? Resolve(TypeName name, bool formerToo)
    {
        if (name.IsSimple)
            return ResolveSimple(name, formerToo);
        try
        {
            // Pointers and references fit neither case and give null.
            return name.IsArray ? MakeArray(Resolve(name.GetElementType(), formerToo), name)
                : name.IsConstructedGenericType ? MakeGeneric(name, formerToo)
                : null;
        }
        catch (Exception e) when (e is ArgumentException or TypeLoadException)   // the name asks for what can't be made
        {
            return null;
        }
    }

    static Type? ResolveSimple(TypeName name, bool formerToo)
    {
        string? module = name.AssemblyName?.Name;
        if (TypeRegistry.Find(name.FullName) is { } current && IsOf(current, module))
            return current;
        // The module isn't compared here, so a plain type is found whichever one the name states.
        if (plain.TryGetValue(name.FullName, out var known))
            return known;
        if (!formerToo)
            return null;
        // Former names are looked up without arity: "Full.Old`1" with module "Core" is sought as
        // "Full.Old, Core".
        string former = name.FullName.Split('`')[0];
        return TypeRegistry.FindFormer(module is null ? former : $"{former}, {module}");
    }

    static bool IsOf(Type type, string? module) =>
        module is null || module == TypeRegistry.ModuleOf(type) || module == type.Assembly.GetName().Name;

    /// <summary>
    /// MakeArrayType(1) would give a different type from the ordinary T[], hence the separate case
    /// for it.
    /// </summary>
    static Type? MakeArray(Type? element, TypeName name) =>
        element is null || element.IsGenericTypeDefinition ? null : name.IsSZArray ? element.MakeArrayType() : element.MakeArrayType(name.GetArrayRank());

    static Type? MakeGeneric(TypeName name, bool formerToo)
    {
        var names = name.GetGenericArguments();
        var arguments = new Type[names.Length];
        for (int i = 0; i < arguments.Length; i++)
        {
            if (Resolve(names[i], formerToo) is not { } argument)
            {
                // Silent in the pass over current names, because the caller may still try again
                // with former ones.
                if (formerToo)
                    Log.ErrorFormat("Unknown type '{0}' while resolving generic type.", names[i].AssemblyQualifiedName);
                return null;
            }
            arguments[i] = argument;
        }
        var definition = Resolve(name.GetGenericTypeDefinition(), formerToo);
        // A wrong number of arguments makes MakeGenericType throw ArgumentException, which Resolve
        // turns into null.
        return definition is { IsGenericTypeDefinition: true } ? definition.MakeGenericType(arguments) : null;
    }
}
