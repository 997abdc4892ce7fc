using System.Reflection;
using Hurtle.Bench;

// dotnet run -c Release --project bench -- [BUILD] NAME [ARGUMENTS]   runs NAMEBench.Run in that sibling game; without a name it lists them.
var benches = Assembly.GetExecutingAssembly().GetTypes()
    .Where(t => t.Name.EndsWith("Bench") && t.GetMethod("Run") is not null)
    .ToDictionary(t => t.Name[..^"Bench".Length].ToLowerInvariant());
if (args.Length > 0 && BenchGame.HasBuild(args[0]))
{
    BenchGame.Build = args[0];
    args = args[1..];
}
if (args.Length == 0 || !benches.TryGetValue(args[0].ToLowerInvariant(), out var bench))
{
    BenchList.Show();
    return;
}
bench.GetMethod("Run")!.Invoke(null, [args[1..]]);
