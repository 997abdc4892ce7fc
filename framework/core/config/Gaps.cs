using System.Collections;
using Talvori.Serialization.Json;
using Talvori.Utility;

namespace Talvori.Config;

/// <summary>
/// The configuration and its patches can set anything to null, and a patch that names the fourth element of a list of two leaves the third
/// empty. Each section fills these gaps, so that its readers needn't ask, and one bad entry doesn't cost the others.
/// </summary>
static class Gaps
{
    /// <summary>
    /// Gives every empty field what a new object has there, unless it is declared as one that may be null, and puts new objects into the empty
    /// places of lists, all the way down.
    /// </summary>
    public static void Fill(object record)
    {
        object? untouched = null;
        foreach (var field in JsonField.Of(record.GetType()))
        {
            object? value = field.Get(record);
            if (value is null && !field.MayBeNull)
                field.Set(record, value = field.Get(untouched ??= ReflectionUtility.CreateInstance(record.GetType())!));
            if (value is IList list)
                FillList(list);
            else if (value is not null && !JsonScalars.IsScalar(field.Type))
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
