/*
 * Checks through reflection that GameReset.Run clears the static state of the game's assembly, so
 * that one process can host several games in turn. One test puts a listener on the static events
 * and expects none afterwards; the other compares static fields before two played runs and after
 * the reset. Failures list the fields by type and name, so a new static field that is not reset
 * shows up here.
 */
using System.Collections;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;
using Tumble.Objects;
using Tumble.Time;

namespace Hurtle.Tests.Run;

public class GameResetTests : GameTest
{
    [Fact]
    public void Who_listens_in_one_process_is_not_heard_in_the_next()
    {
        // An event of a class is kept in a field of its name.
        var listeners = typeof(GameManager).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters)
            .SelectMany(type => type.GetEvents(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Select(e => e.DeclaringType!.GetField(e.Name, BindingFlags.Static | BindingFlags.NonPublic)!).ToList();
        // A listener is put in first, because an event that was empty from the start would pass
        // without being reset.
        foreach (var field in listeners)
            field.SetValue(null, Nobody(field.FieldType));

        GameReset.Run();

        Assert.Empty(listeners.Where(field => field.GetValue(null) is not null).Select(field => $"{field.DeclaringType!.Name}.{field.Name}"));
    }

    [Fact]
    public void What_runs_leave_in_the_process_is_gone_with_the_reset()
    {
        // Open generic types are left out, since their static fields have no value that could be
        // read.
        var types = typeof(GameManager).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters && !IsMadeByCompiler(type)).ToList();
        types.ForEach(static type => RuntimeHelpers.RunClassConstructor(type.TypeHandle));   // some enter themselves into another's list
        // Constants cannot change. A readonly field is kept if it holds a collection, because its
        // contents can grow although the reference stays.
        var fields = types.SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Where(field => !field.IsLiteral && !IsMadeByCompiler(field.DeclaringType!) && (!field.IsInitOnly || typeof(ICollection).IsAssignableFrom(field.FieldType)))
            .ToList();
        var before = fields.ConvertAll(Mark);
        LoadMain();
        Play(new AutoPlayer(), runs: 2);
        // The loop is reset before the game, so what Mark sees of the engine's objects is their
        // state after both.
        Loop.Reset();

        GameReset.Run();

        Assert.Empty(fields.Select((field, i) => (field, was: before[i], now: Mark(field))).Where(f => !Equals(f.was, f.now))
            .Select(f => $"{f.field.DeclaringType!.Name}.{f.field.Name}: {f.was ?? "null"} became {f.now ?? "null"}"));
    }

    /// <summary>
    /// No name written in C# source can contain this character, so it marks the types that hold
    /// lambdas and iterators.
    /// </summary>
    static bool IsMadeByCompiler(Type type) => type.Name.Contains('<');

    /// <summary>A value itself, how much a collection holds, and of other objects only that there is one.</summary>
    static object? Mark(FieldInfo field) => field.GetValue(null) switch
    {
        null => null,
        EngineObject gone when !EngineObject.Alive(gone) => null,
        ICollection many => many.Count,
        ValueType or string => field.GetValue(null),
        _ => "an object",
    };

    /// <summary>
    /// Builds an empty method for a delegate type known only at run time, with parameters copied
    /// from its Invoke. The empty body returns nothing, so the type must be one that returns void.
    /// </summary>
    static Delegate Nobody(Type type)
    {
        var parameters = type.GetMethod("Invoke")!.GetParameters().Select(p => Expression.Parameter(p.ParameterType)).ToArray();
        return Expression.Lambda(type, Expression.Empty(), parameters).Compile();
    }
}
