using System.Collections;
using System.Numerics;
using System.Reflection;
using Tumble.Content;

namespace Hurtle.Bench;

/// <summary>Authored fields that do nothing anywhere: no content sets them, no code writes them, and by default they are off.</summary>
static class IdleFields
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static IEnumerable<(Type Type, string Field)> Of(IEnumerable<Type> components, AuthoredFields authored)
    {
        var written = CodeWrites.In(TypeRegistry.All.Select(static t => t.Assembly).Distinct());
        var types = new HashSet<Type>();
        foreach (var component in components)
            Take(component, types);
        return from type in types
               from member in StoredMembers.Of(type)
               where type.GetMember(member.Name, Own) is [var own, ..] && !written.Contains(own) && !authored.Has(type, member.Name) && IsOff(type, member)
               select (type, member.Name);
    }

    /// <summary>A component, what it builds on, and the records in them.</summary>
    static void Take(Type type, HashSet<Type> taken)
    {
        if (!TypeRegistry.All.Contains(type.IsGenericType ? type.GetGenericTypeDefinition() : type) || type.IsEnum || type.IsAssignableTo(typeof(AuthoredEvent)) || !taken.Add(type))
            return;
        foreach (var member in StoredMembers.Of(type))
            if (AuthoredFields.ItemOf(member.Type) is var held && !held.IsAssignableTo(typeof(EngineObject)))
                Take(held, taken);
        if (type.BaseType is { } parent)
            Take(parent, taken);
    }

    /// <summary>An event is never off: whoever wants to know listens. Nor is a number or a curve that is in use by its default.</summary>
    static bool IsOff(Type type, StoredMember member)
    {
        if (member.Type.IsAssignableTo(typeof(AuthoredEvent)))
            return false;
        var made = TypeRegistry.All.Prepend(type).FirstOrDefault(t => t.IsAssignableTo(type) && !t.IsAbstract && !t.ContainsGenericParameters);
        return made is null || member.Get(Activator.CreateInstance(made, nonPublic: true)!) switch
        {
            null or false or "" or 0 or -1 or 0f or -1f => true,
            Vector2 at => at == default,
            Vector3 at => at == default,
            ICollection { Count: 0 } or Curve { Keys.Count: 0 } => true,
            _ => false,
        };
    }
}
