using System.Collections;
using Talvori.Serialization.Json;
using Talvori.Utility;

namespace Talvori.Config;

/// <summary>
/// A patch can set anything in a section to null, and one that names the fourth element of a list of two leaves the third empty. A section
/// that fills its gaps spares its readers the question, so that one bad entry doesn't cost the others.
/// </summary>
static class Gaps
{
    /// <summary>Puts what a new object has there into every empty field, and new objects into the empty places of lists, all the way down.</summary>
    public static void Fill(object record)
    {
        object? untouched = null;
        foreach (var field in JsonField.Of(record.GetType()))
        {
            if (field.Get(record) is null)
                field.Set(record, field.Get(untouched ??= ReflectionUtility.CreateInstance(record.GetType())!));
            if (field.Get(record) is IList list)
                FillList(list);
            else if (field.Get(record) is { } value && !JsonScalars.IsScalar(field.Type))
                Fill(value);
        }
    }

    static void FillList(IList list)
    {
        var type = ReflectionUtility.GetArrayTypeElementType(list.GetType());
        if (JsonScalars.IsScalar(type))
            return;
        for (int i = 0; i < list.Count; i++)
            Fill(list[i] ??= ReflectionUtility.CreateInstance(type)!);
    }
}
