/*
 * Compares two JSON libraries on the same generated text. In each round a library parses the text,
 * a Visit overload walks the whole tree, and the tree is printed back to JSON. Both add to one
 * count of letters, which is printed at the end so that the results are used. The faster of three
 * attempts counts for each, and the ratio of the two rates decides the verdict.
 */
using System.Diagnostics;
using System.Text;
using System.Text.Json.Nodes;
using Talvori;
using Talvori.Serialization.Json;

namespace Hurtle.Bench;

/// <summary>Reads and prints a configuration of 1 MB, beside System.Text.Json doing the same and looking at every value.</summary>
public static class JsonBench
{
    const int Rounds = 60;

    public static void Run(string[] args)
    {
        string text = MakeConfiguration(1 << 20);
        int letters = 0;

        double theirs = 0, ours = 0;
        for (int attempt = 0; attempt < 3; attempt++)   // the best of three: others share the machine
        {
            theirs = Math.Max(theirs, RoundsPerSecond(() =>
            {
                var node = JsonNode.Parse(text)!;
                letters += Visit(node) + node.ToJsonString().Length;
            }));
            ours = Math.Max(ours, RoundsPerSecond(() =>
            {
                var tree = Json.GetPropertyTreeFromJson(text);
                letters += Visit(tree) + Json.GetJsonFromPropertyTree(tree).Length;
            }));
        }

        Console.WriteLine($"{text.Length / 1e6:0.00} M characters, {letters} looked at");
        Console.WriteLine($"Talvori Json      {ours,6:0.0} rounds a second");
        Console.WriteLine($"System.Text.Json  {theirs,6:0.0} rounds a second");
        // At 30 rounds against 40 the ratio is 0.75, which still passes.
        Console.WriteLine($"ratio {ours / theirs:0.00} (wanted: 0.75 or more) {(ours / theirs >= 0.75 ? "ok" : "TOO SLOW")}");
    }

    /// <summary>
    /// Ten rounds go untimed first, so that start-up work such as compiling weighs less; only the
    /// 60 after them are divided by the time.
    /// </summary>
    static double RoundsPerSecond(Action round)
    {
        for (int i = 0; i < 10; i++)
            round();
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Rounds; i++)
            round();
        return Rounds / watch.Elapsed.TotalSeconds;
    }

    static int Visit(JsonNode? node)
    {
        int letters = 0;
        // Objects and arrays are nodes too, so their cases must come before the general one, which
        // is left with plain values. A JSON null arrives as a null node and adds nothing.
        switch (node)
        {
            case JsonObject members:
                foreach (var (name, value) in members)
                    letters += name.Length + Visit(value);
                break;
            case JsonArray elements:
                foreach (var element in elements)
                    letters += Visit(element);
                break;
            case not null:
                letters += node.ToString().Length;
                break;
        }
        return letters;
    }

    static int Visit(PropertyTree tree)
    {
        int letters = 0;
        // Values and subtrees lie in separate collections, so both must be walked to reach
        // everything.
        foreach (var (name, property) in tree.Properties)
            letters += name.Length + property.Value.Length;
        foreach (var (name, child) in tree.PropertyTrees)
            letters += name.Length + Visit(child);
        return letters;
    }

    /// <summary>Translations, sounds and vehicles, as a build's own configuration has them.</summary>
    static string MakeConfiguration(int length)
    {
        // The fixed seed yields the same random choices in each run, which keeps results
        // comparable.
        var random = new Random(1);
        var text = new StringBuilder("{\"localization\":{\"languageTranslationsCollection\":{");
        for (int language = 0; language < 11; language++)
        {
            text.Append(language > 0 ? "," : "").Append($"\"language{language}\":{{");
            // Languages share the first half evenly: with 1,048,576 characters the first one stops
            // once the text has passed 47,662. The length is checked before each entry, so the
            // last entry may overshoot. Sounds then fill up to three quarters, and vehicles the
            // rest.
            for (int key = 0; text.Length < length / 2 * (language + 1) / 11; key++)
                text.Append(key > 0 ? "," : "").Append($"\"text_key_{key}\":\"{Words(random)}\"");
            text.Append('}');
        }
        text.Append("}},\"audio\":{\"soundsData\":[");
        for (int sound = 0; text.Length < length * 3 / 4; sound++)
            text.Append(sound > 0 ? "," : "").Append($"{{\"key\":\"Sound_{sound}\",\"pathToAudioFile\":\"Audio/sound_{sound}\",\"volume\":{random.NextDouble():0.00},\"loop\":false,\"spatialBlend\":0,\"tags\":[\"effect\",\"run\"]}}");
        text.Append("]},\"vehicles\":[");
        for (int vehicle = 0; text.Length < length; vehicle++)
            text.Append(vehicle > 0 ? "," : "").Append($"{{\"name\":\"Vehicle {vehicle}\",\"price\":{random.Next(100000)},\"owned\":true,\"upgrades\":[{random.Next(100)},{random.Next(100)},{random.Next(100)}],\"model\":null}}");
        return text.Append("]}").ToString();
    }

    /// <summary>
    /// One to seven words, each a single letter repeated two to eight times. About one text in five
    /// ends in a non-ASCII letter and an escaped line break, so the parsers must also decode
    /// escapes.
    /// </summary>
    static string Words(Random random) => string.Join(' ', Enumerable.Range(0, random.Next(1, 8)).Select(_ => new string((char)('a' + random.Next(26)), random.Next(2, 9)))) + (random.Next(5) == 0 ? "é\\n{0}" : "");
}
