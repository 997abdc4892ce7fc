/*
 * Puts a proxy that throws on every call into each writable interface property of Outside, then
 * plays a run and checks that coins are still earned and that only expected errors were logged.
 */
using System.Reflection;
using Talvori;

namespace Hurtle.Tests.Services;

public class BrokenOutsideTests : GameTest
{
    /// <summary>A publisher's SDK on its worst day.</summary>
    public class Broken : DispatchProxy
    {
        protected override object? Invoke(MethodInfo? method, object?[]? arguments) => throw new InvalidOperationException($"{method!.Name} on purpose");
    }

    [Fact]
    public void The_game_plays_and_pays_while_all_outside_services_throw()
    {
        // Done before the load, so the start of the game meets the failures too.
        foreach (var slot in typeof(Outside).GetProperties().Where(slot => slot.CanWrite && slot.PropertyType.IsInterface))
            slot.SetValue(null, DispatchProxy.Create(slot.PropertyType, typeof(Broken)));
        LoadMain();
        Play(new AutoPlayer(), runs: 1);
        Assert.True(CoinsManager.Instance!.Coins > 0);
        Assert.All(errors, error => Assert.True(error.Contains("on purpose") || error.Contains("Remote Config"), error));
        errors.Clear();
    }
}
