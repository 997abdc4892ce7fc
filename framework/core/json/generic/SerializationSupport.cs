/*
 * Decides from a field's declared type alone who can store its value; for a list or an array of
 * one rank the element type decides.
 */
using System.Collections;
using System.Reflection;
using Talvori.Utility;
using Tumble.Maths;
using Tumble.Objects;

namespace Talvori.Serialization.Json;

/// <summary>Who can store a field's value: the engine's own data, only generic data, or nobody.</summary>
public enum SerializationSupport { Engine, CoreGeneric, None }

static class FieldSupport
{
    static readonly Type[] engineKinds = [typeof(LayerMask), typeof(Curve), typeof(Gradient)];

    public static SerializationSupport Of(FieldInfo field)
    {
        var type = field.FieldType;
        if (type == typeof(object) || type.IsAssignableTo(typeof(Delegate)))
            return SerializationSupport.None;
        // List<int> is judged by int and gives Engine. List<List<int>> is judged by List<int>,
        // which is generic, and int[,] as a whole, so both give CoreGeneric.
        bool isList = type.IsArray ? type.GetArrayRank() == 1 : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);
        return EngineHolds(isList ? ReflectionUtility.GetArrayTypeElementType(type) : type) ? SerializationSupport.Engine : SerializationSupport.CoreGeneric;
    }

    /// <summary>
    /// IsScalar in the last condition rules out decimal, DateTime and TimeSpan.
    /// </summary>
    static bool EngineHolds(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || type.IsAssignableTo(typeof(EngineObject)) || engineKinds.Contains(type)
        || !type.IsGenericType && !type.IsAbstract && type != typeof(object) && !type.IsAssignableTo(typeof(IEnumerable)) && !JsonScalars.IsScalar(type);
}
