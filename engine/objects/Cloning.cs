/*
 * Clones scene objects in two passes under a hold, so that no callback meets a half-built copy.
 * The first pass builds objects, transforms and components and notes each original with its twin;
 * the second copies the stored values. This order is needed because a value may refer to any part
 * of the tree, whose twin must exist by then. Copied lists and other data join the same
 * dictionary, so two members sharing a list share its copy too.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Tumble.Maths;

namespace Tumble.Objects;

/// <summary>Copies a tree: stored members deeply, references to what lies inside turned to the copy's own, all else shared.</summary>
static class Cloning
{
    static readonly ConcurrentDictionary<Type, bool> holdsReferences = new();

    public static SceneObject Copy(SceneObject original, SceneObject? parent)
    {
        var twins = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        Birth.Hold();
        SceneObject copy;
        try
        {
            copy = CopyTree(original, twins);
            copy.SetParent(parent, keepWorld: false);
            CopyValues(original, twins);
        }
        catch
        {
            // A failure in the first pass leaves no root to start from, so the scene objects built
            // so far are found through the dictionary.
            foreach (object twin in twins.Values)
                EngineObject.Destroy(twin as SceneObject);
            // Null ends the hold without waking anything; without this call, objects made later
            // would stay lifeless.
            Birth.Release(null);
            throw;
        }
        Birth.Release(copy);
        return copy;
    }

    static SceneObject CopyTree(SceneObject original, Dictionary<object, object> twins)
    {
        var copy = new SceneObject(original.Name, (Transform)Activator.CreateInstance(original.Transform.GetType())!)
        {
            Tag = original.Tag,
            Layer = original.Layer,
        };
        twins[original] = copy;
        twins[original.Transform] = copy.Transform;
        copy.SetActive(original.ActiveSelf);
        // Destroyed components get no twin, and the second pass takes the missing twin as its sign
        // to pass over them.
        foreach (var component in original.Components)
            if (EngineObject.Alive(component))
                twins[component] = copy.Add(component.GetType());
        foreach (var child in original.Children)
            if (EngineObject.Alive(child))
                CopyTree(child, twins).SetParent(copy, keepWorld: false);
        return copy;
    }

    static void CopyValues(SceneObject original, Dictionary<object, object> twins)
    {
        var transform = ((SceneObject)twins[original]).Transform;
        transform.LocalPosition = original.Transform.LocalPosition;
        transform.LocalRotation = original.Transform.LocalRotation;
        transform.LocalScale = original.Transform.LocalScale;
        CopyMembers(original.Transform, transform, twins);
        foreach (var component in original.Components)
            if (twins.TryGetValue(component, out object? twin))
                CopyMembers(component, twin, twins);
        foreach (var child in original.Children)
            if (twins.ContainsKey(child))
                CopyValues(child, twins);
    }

    static void CopyMembers(object from, object to, Dictionary<object, object> twins)
    {
        foreach (var member in StoredMembers.Of(from.GetType()))
            member.Set(to, Value(member.Get(from), twins));
    }

    static object? Value(object? value, Dictionary<object, object> twins)
    {
        if (value is null or string or Delegate || value.GetType() is { IsPrimitive: true } or { IsEnum: true })
            return value;
        // Must come before the test for engine objects: a reference to a child in the tree becomes
        // the copy's child, while one to an object outside finds no twin and is shared.
        if (twins.TryGetValue(value, out object? twin))
            return twin;
        if (value is EngineObject or ISharedData)
            return value;
        if (value is Curve curve)
            return twins[value] = curve.Copy();
        var type = value.GetType();
        // A Vector3 ends here, being complete in itself; a struct with a list inside goes on to
        // have its members copied.
        if (type.IsValueType && !HoldsReferences(type))
            return value;
        if (value is Array array)
        {
            var copy = (Array)array.Clone();
            // Noted before the elements are copied, so an array that leads back to itself finds
            // its twin instead of recursing endlessly.
            twins[value] = copy;
            // Clone has already done all that an int[] or string[] needs; other elements may point
            // into the tree and are turned singly.
            if (array.Rank == 1 && HoldsReferences(type.GetElementType()!))
                for (int i = 0; i < copy.Length; i++)
                    copy.SetValue(Value(array.GetValue(i), twins), i);
            return copy;
        }
        if (value is IList list && type.GetConstructor(Type.EmptyTypes) is not null)
        {
            var copy = (IList)Activator.CreateInstance(type)!;
            twins[value] = copy;
            foreach (object? item in list)
                copy.Add(Value(item, twins));
            return copy;
        }
        if (value is IDictionary table && type.GetConstructor(Type.EmptyTypes) is not null)
        {
            var copy = (IDictionary)Activator.CreateInstance(type)!;
            twins[value] = copy;
            foreach (DictionaryEntry entry in table)
                copy.Add(Value(entry.Key, twins)!, Value(entry.Value, twins));
            return copy;
        }
        if (value is IEnumerable items && type.IsGenericType && type.GetGenericArguments() is [var itemType]
            && type.GetConstructor([typeof(IEnumerable<>).MakeGenericType(itemType)]) is { } fill)   // a set or a queue
        {
            object?[] all = [.. items.Cast<object?>().Select(item => Value(item, twins))];
            var typed = Array.CreateInstance(itemType, all.Length);
            all.CopyTo(typed, 0);
            return twins[value] = fill.Invoke([typed]);
        }
        if (type.IsValueType || type.GetConstructor(Type.EmptyTypes) is not null)
        {
            object copy = type.IsValueType ? value : Activator.CreateInstance(type)!;
            if (!type.IsValueType)
                twins[value] = copy;
            CopyMembers(value, copy, twins);
            return copy;
        }
        // A class without a public parameterless constructor can't be built here, so the copy
        // shares the original's instance.
        return value;
    }

    /// <summary>
    /// The runtime's test exists only as a generic method, so reflection calls it and the answer is
    /// kept per type. Text counts as holding none because it can't change; a struct with a text
    /// field still holds some.
    /// </summary>
    static bool HoldsReferences(Type type) => type != typeof(string) && holdsReferences.GetOrAdd(type, static t =>
        (bool)typeof(RuntimeHelpers).GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!.MakeGenericMethod(t).Invoke(null, null)!);
}

/// <summary>Data that is loaded once and never changed by its users, such as a mesh or a sound: clones share it.</summary>
public interface ISharedData;
