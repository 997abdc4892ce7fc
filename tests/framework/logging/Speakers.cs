/*
 * Provides callers for the logger tests. The logger takes a category from the calling method, so
 * the names and namespaces here are test data, and a rename changes which rules match.
 */
using Talvori.FilteredLogger;

#pragma warning disable CA1050 // one speaks from no namespace on purpose
public static class Townsman
{
    public static void Say(Logger logger, uint priority = 0) => logger.Log("townsman", priority, Severity.Warning);
}
#pragma warning restore CA1050

namespace Talvori.Tests.Village
{
    public static class Farmer
    {
        public static void Say(Logger logger, uint priority = 0) => logger.Log("farmer", priority, Severity.Warning);

        public static void SayInLambda(Logger logger) => new List<int> { 1 }.ForEach(_ => logger.Log("farmer", 0, Severity.Warning));

        public static async Task SayLater(Logger logger)
        {
            // Moves the message into the continuation, where the method's caller is no longer on
            // the stack.
            await Task.Yield();
            logger.Log("farmer", 0, Severity.Warning);
        }
    }
}
