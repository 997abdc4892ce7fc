using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Reflection.Metadata;
using System.Text.RegularExpressions;
using Tumble.Content;
using Tumble.Objects;

namespace Talvori.Utility;

/// <summary>The program's types, for all that is wired by names in configuration and stored data.</summary>
public static partial class ReflectionUtility
{
    /// <summary>By the name that the type has now.</summary>
    public static Type? GetType(string fullName) => Parse(fullName) is { } name ? TypeNames.Resolve(name, formerToo: false) : null;

    public static bool TryGetType(string fullName, [NotNullWhen(true)] out Type? type) => (type = GetType(fullName)) is not null;

    /// <summary>All types of the framework and the game, in the order in which they were registered.</summary>
    public static IEnumerable<Type> GetAllTypes() => TypeRegistry.All.Where(type => type.Assembly != typeof(EngineObject).Assembly);

    /// <summary>By a name that the type has or had. Closed generic types need their module: "Full.Name`1[[Argument, Module]], Module".</summary>
    public static Type? GetTypeIncludingFormerNames(string? typeName)
    {
        if (typeName is not null && typeName.AsSpan().IndexOfAny(',', '`', '[') < 0)
            return TypeNames.ResolveBare(typeName);   // nearly all, and the framework's start is to be quick
        if (Parse(typeName) is not { } name)
            return null;
        if (TypeNames.Resolve(name, formerToo: false) is { } type)
            return type;
        if (!name.IsConstructedGenericType || name.AssemblyName is not null)
            return TypeNames.Resolve(name, formerToo: true);
        Exceptions.Throw(new TypeLoadException($"Invalid type name exception for type '{typeName}'. Generic types names are required to have assembly name specified"));
        return null;
    }

    /// <summary>The name under which data stores a type: "Full.Name, Module".</summary>
    public static string GetTypeName(Type type) => TypeNames.Write(type);

    /// <summary>Lets data that holds the previous name find the type. The same pair twice does no harm.</summary>
    public static void AddFormerTypeName(Type type, string previousName) => TypeRegistry.AddFormerName(type, previousName);

    public static void AddFormerTypeName(string currentTypeName, string previousName)
    {
        if (GetTypeIncludingFormerNames(currentTypeName) is { } type)
            AddFormerTypeName(type, previousName);
        else
            Log.ErrorFormat("\"{0}\" can't be a former name of \"{1}\": there is no such type", previousName, currentTypeName);
    }

    /// <summary>Takes version, culture and key out of a name and its arguments.</summary>
    public static string StripAssemblyFullyQualifiedTypeName(string typeName) => AssemblyDetails.Replace(typeName, "");

    /// <summary>Null if there is no such type; an error of its constructor reaches the caller.</summary>
    public static object? CreateInstance(string typeName, params object?[] args) => CreateInstance(GetTypeIncludingFormerNames(typeName), args);

    public static T CreateInstance<T>(params object?[] args) => (T)CreateInstance(typeof(T), args)!;

    public static object? CreateInstance(Type? type, params object?[] args) =>
        type is null ? null : Activator.CreateInstance(type, BindingFlags.Public | BindingFlags.Instance | BindingFlags.DoNotWrapExceptions, null, args, null);

    public static object? GetDefaultValue(Type? type)
    {
        if (type is null || !type.IsValueType || type == typeof(void))
            return null;
        if (type.ContainsGenericParameters)
            throw new ArgumentException($"The supplied value type <{type}> contains generic parameters, so the default value cannot be retrieved");
        if (!type.IsPrimitive && !type.IsVisible)
            throw new ArgumentException($"The supplied value type <{type}> is not a publicly-visible type, so the default value cannot be retrieved");
        return Activator.CreateInstance(type);
    }

    public static bool IsListOrArray(Type type) => type.IsArray || type.IsGenericType && type.IsAssignableTo(typeof(IList)) && !IsDictionary(type);

    public static bool IsDictionary(Type type) => type.IsGenericType && type.IsAssignableTo(typeof(IDictionary));

    public static Type GetArrayTypeElementType(Type type) =>
        !IsListOrArray(type) ? throw new ArgumentException("Give type is not an array type") : type.GetElementType() ?? type.GetGenericArguments()[0];

    /// <summary>The types that derive from or implement another; searched anew at each enumeration.</summary>
    /// <param name="excludingDerivingFrom">Types that are left out together with all that derives from them.</param>
    public static IEnumerable<Type> GetInheritingTypes(
        Type baseType, bool includeAbstract = false, bool includeInterfaces = false, Assembly? customModule = null,
        IReadOnlyCollection<Type>? excludingDerivingFrom = null, bool includeBaseType = false) =>
        (customModule?.GetTypes() ?? GetAllTypes()).Where(type =>
            (includeAbstract || !type.IsAbstract) && (includeInterfaces || !type.IsInterface) && (includeBaseType || type != baseType)
            && InheritsOrImplements(type, baseType)
            && (excludingDerivingFrom is null || !excludingDerivingFrom.Any(excluded => InheritsOrImplements(type, excluded))));

    /// <summary>Whether the type is the other one, derives from it or implements it. The base may be an open generic class.</summary>
    public static bool InheritsOrImplements(Type type, Type baseType)
    {
        if (type.IsAssignableTo(baseType))
            return true;
        if (!baseType.IsGenericTypeDefinition || baseType.IsInterface)
            return false;
        for (Type? step = type; step is not null; step = step.BaseType)
            if (step.IsGenericType && step.GetGenericTypeDefinition() == baseType)
                return true;
        return false;
    }

    /// <summary>The type's own instance fields in the order of their declaration, then its base's, and so on up.</summary>
    public static IEnumerable<FieldInfo> GetAllFieldsForType(Type type)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (Type? step = type; step is not null; step = step.BaseType)
            foreach (var field in step.GetFields(own).OrderBy(field => field.MetadataToken))
                yield return field;
    }

    static TypeName? Parse(string? typeName)
    {
        if (string.IsNullOrEmpty(typeName))
            return null;
        if (TypeName.TryParse(StripAssemblyFullyQualifiedTypeName(typeName), out var name))
            return name;
        if (typeName.Contains('`'))
            Log.ErrorFormat("'{0}' is not a valid generic arguments format.", typeName);
        return null;
    }

    [GeneratedRegex(@", ((Culture|PublicKeyToken)=\w*)|(, Version=\d+.\d+.\d+.\d+)")]
    private static partial Regex AssemblyDetails { get; }
}
