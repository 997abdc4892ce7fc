using System.Linq.Expressions;
using System.Reflection;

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
        foreach (var field in listeners)
            field.SetValue(null, Nobody(field.FieldType));

        GameReset.Run();

        Assert.Empty(listeners.Where(field => field.GetValue(null) is not null).Select(field => $"{field.DeclaringType!.Name}.{field.Name}"));
    }

    static Delegate Nobody(Type type)
    {
        var parameters = type.GetMethod("Invoke")!.GetParameters().Select(p => Expression.Parameter(p.ParameterType)).ToArray();
        return Expression.Lambda(type, Expression.Empty(), parameters).Compile();
    }
}
