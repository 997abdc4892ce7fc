/*
 * Takes the jsonc examples out of the document, writes them into the test's content folder, and
 * has ContentCheck.Run read them all, so an example with a fault fails the test.
 */
using System.Text.RegularExpressions;
using Tumble.Content;

namespace Tumble.Tests.Content;

/// <summary>What docs/content.md shows can be copied as it stands.</summary>
public partial class DocumentTests : ContentTest
{
    [GeneratedRegex("""```jsonc\n(?:// (?<file>\S+\.json)\n)?(?<text>.*?)```""", RegexOptions.Singleline)]
    private static partial Regex Example { get; }

    [Fact]
    public void All_examples_are_read_without_a_fault()
    {
        UseRealModels();
        var loose = new List<string>();
        foreach (Match example in Example.Matches(File.ReadAllText(Path.Combine(GameContent, "../docs/content.md"))))
        {
            string text = example.Groups["text"].Value, file = example.Groups["file"].Value;
            // An example headed by a file name becomes that file; the others are gathered, a comma
            // set between neighbouring nodes, to be list items.
            if (file.Length > 0)
                Write(file.StartsWith("builds/") ? file : "common/" + file, text);
            else
                loose.Add(text.Replace("}\n{", "},\n{"));
        }
        Assert.True(loose.Count > 2);
        // The loose examples stand below Canvas, beside the Logo and Title.
        Write("common/scenes/Loose.json", """
            { "children": [ { "name": "Land", "shape": { "type": "Land" } }, { "name": "Canvas", "Canvas": {}, "children": [ { "name": "Logo" }, { "name": "Title", "UiText": {} },
            """ + string.Join(",\n", loose) + "] } ] }");

        Assert.Empty(ContentCheck.Run());
    }
}
