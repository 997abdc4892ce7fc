/*
 * Puts JSON texts through the parser into a property tree and back through the printer, and checks
 * the printed text, the error messages and the logged warnings. Cut-off texts are partly repaired,
 * while misplaced characters end in InvalidJsonFormatException. The last test feeds random and
 * damaged texts through the same round trip and lets a standard JSON parser judge the result.
 */
using System.Text.Json.Nodes;
using Talvori.Serialization.Json;

namespace Talvori.Tests.Documents;

public class JsonTextTests : FrameworkTest
{
    /// <summary>
    /// Some results differ from the input. Plain values of a list are printed before nested trees,
    /// so null moves ahead of the object in the sixth case. Whatever follows a finished value is
    /// dropped, as 34 is after 12. Missing brackets at the end are supplied, but a value counts
    /// only once a comma, bracket or quote has ended it: {"a":1 gives {}, while [2, keeps its 2.
    /// Numbers keep their spelling, so 1.50 does not become 1.5.
    /// </summary>
    [Theory]
    [InlineData(null, "{}")]
    [InlineData("  ", "{}")]
    [InlineData("{}", "{}")]
    [InlineData("[ ]", "[]")]
    [InlineData(""" {"a": 1 } and more words""", """{"a":1}""")]
    [InlineData("""[1,"x",{"b":true},null]""", """[1,"x",null,{"b":true}]""")]
    [InlineData("""[[1,2],[],[[3]]]""", """[[1,2],[],[[3]]]""")]
    [InlineData("""{"a":12 34,"b":7   }""", """{"a":12,"b":7}""")]
    [InlineData("""{"a":1.50,"b":-0.5E-3,"c":0}""", """{"a":1.50,"b":-0.5E-3,"c":0}""")]
    [InlineData("""{"a":"12","b":"null"}""", """{"a":"12","b":"null"}""")]
    [InlineData("""{"a b\"c":"\u00e9\n\/"}""", "{\"a b\\\"c\":\"é\\n/\"}")]
    [InlineData("""{"a":{"b":1}""", """{"a":{"b":1}}""")]
    [InlineData("""{"a":{"b":1,"c":{"d":[2,""", """{"a":{"b":1,"c":{"d":[2]}}}""")]
    [InlineData("""{"a":1""", "{}")]
    [InlineData("""{"a":"1\""", "{}")]
    public void A_text_reads_as_a_tree_and_prints_again(string? text, string printed) =>
        Assert.Equal(printed, Json.GetJsonFromPropertyTree(Json.GetPropertyTreeFromJson(text)));

    [Theory]
    [InlineData("TRUE")]
    [InlineData("1e+")]
    [InlineData("01")]
    [InlineData("+1")]
    [InlineData("NaN")]
    [InlineData(".5")]
    public void A_bare_word_becomes_a_text_and_is_told(string word)
    {
        // With two dollar signs a single brace is literal text and the double pair inserts the
        // word, giving for instance {"a":01}. The word is kept as a string, and an error is logged
        // instead of thrown.
        var tree = Json.GetPropertyTreeFromJson($$"""{"a":{{word}}}""");
        Assert.Equal(JsonObjectType.String, Assert.IsType<JsonProperty>(tree.GetProperty("a")).ObjectType);
        Assert.Equal(word, tree.GetProperty("a")!.Value);
        ExpectError($"The value {word} is not a proper unescaped value in JSON. This will throw exceptions in future updates");
    }

    /// <summary>
    /// The number in the messages is the index of the offending character, counted from 0: in
    /// {"a":1 "b":2} the quote of b stands at 7. The same key twice is refused both for two plain
    /// values and for two nested trees, with different messages.
    /// </summary>
    [Theory]
    [InlineData("""{"":1}""", "JSON error at '3' '{\"\":1}': Read a ':' character, but there is no key before it.")]
    [InlineData("""hello {"a":1}""", "JSON error at '0' 'hello {\"a\":1}': Read a 'h' character, but because currently not parsing neither key, nor value, this is not allowed.")]
    [InlineData("""{"a":1 "b":2}""", "JSON error at '7' '{\"a\":1 \"b\":2}': Read a '\"' character, but currently parsing unenquoted value, this is not allowed!")]
    [InlineData("""{"a":"x" "b":2}""", "Read a '\"' character, but currently parsing unenquoted value, this is not allowed!")]
    [InlineData("""{"a":"\q"}""", "The incoming character 'q' (113) is not a valid escaped character!")]
    [InlineData("""{"a":"\u00zz"}""", "The incoming unicode sequence '0x00zz' can not be parsed to an integer!")]
    [InlineData("""{"a":"\u00""", "The incoming unicode sequence '0x00' can not be parsed to an integer!")]
    [InlineData("""{"a":}""", "Read a '}' character, but there is no value before it.")]
    [InlineData("[1,]", "Read a ']' character, but there is no value before it.")]
    [InlineData("""{"a":\n}""", "Read a '\\' character")]
    [InlineData("""{"a":1,"a":2}""", "A property with the same key 'a' already exists in the property tree.")]
    [InlineData("""{"a":{},"a":[]}""", "A property tree with the same key 'a' already exists in the property tree.")]
    public void A_broken_text_is_refused_with_the_place(string text, string message) =>
        Assert.Contains(message, Assert.Throws<InvalidJsonFormatException>(() => Json.GetPropertyTreeFromJson(text)).Message);

    [Fact]
    public void One_level_can_be_read_by_itself()
    {
        int end = 0;
        const string text = """{"a":[1,{"b":2}],"c":3}""";
        // Parsing starts after the opening bracket, at 6, and leaves the index of the matching
        // closing bracket, 15, in end. That is how a caller can go on behind the nested level. In
        // the path 1/b the 1 is the position in the list.
        var list = JsonParser.ParseJsonToPropertyTree(text, text.IndexOf('[') + 1, ref end);
        Assert.True(list.HasSequentialLayout);
        Assert.Equal("2", list.GetProperty("1/b")!.Value);
        Assert.Equal(text.IndexOf(']'), end);
    }

    [Fact]
    public void Hidden_characters_are_written_by_their_code()
    {
        // The expected text is a verbatim literal, so its backslashes are real characters. Line
        // separators, control characters and U+FFFF become codes, while the slash, Cyrillic
        // letters and the emoji stay as they are.
        Assert.Equal(@"\u2028\u0001/\\\""\tАж😀\u007f\uffff", Json.Escape("\u2028\u0001/\\\"\tАж😀\u007f\uffff"));
        Assert.Equal("", Json.Escape(null));
    }

    [Fact]
    public void A_text_that_a_patch_put_where_a_number_was_gets_its_quotes()
    {
        var tree = Json.GetPropertyTreeFromJson("""{"a":1,"b":null,"c":2}""");
        // The update keeps the number type of c, so the string "3" is printed without quotes. The
        // text one would not be valid there and gets them, as does x in place of null.
        tree.Update(Json.GetPropertyTreeFromJson("""{"a":"one","b":"x","c":"3"}"""));
        Assert.Equal("""{"a":"one","b":"x","c":3}""", Json.GetJsonFromPropertyTree(tree));
    }

    [Fact]
    public void Pretty_JSON_has_one_member_a_line()
    {
        string pretty = Json.GetJsonFromPropertyTree(Json.GetPropertyTreeFromJson("""{"s":"a,\"{b","l":[1,2],"e":{}}"""), prettyPrint: true);
        // The brace and comma inside the string must not start a new line, and an empty object
        // still gets an indented blank line.
        Assert.Equal("{\n\t\"s\": \"a,\\\"{b\",\n\t\"l\": [\n\t\t1,\n\t\t2\n\t],\n\t\"e\": {\n\t\t\n\t}\n}", pretty.ReplaceLineEndings("\n"));
    }

    [Fact]
    public void Hostile_texts_end_in_a_tree_or_in_one_kind_of_error()
    {
        string deep = new('[', 100_000);
        // The depth must be refused by an exception that can be caught, since a stack overflow
        // would end the whole test process.
        Assert.Throws<InvalidJsonFormatException>(() => Json.GetPropertyTreeFromJson(deep));

        Exceptions.Reset();   // a member that comes twice is only logged
        Tumble.Storage.EngineLog.Shown = Tumble.Storage.LogLevel.Error + 1;
        const string alphabet = "{}[]:,\"\\ub1 0.-etn\n\u2028é{}\":,";
        const string whole = """{"a":[1,-2.5e3,{"b":"\u00e9\n"},null,true],"c":{"d":"x"},"e":""}""";
        // The fixed seed gives the same texts in every run, so a failure can be repeated.
        var random = new Random(5);
        for (int i = 0; i < 20_000; i++)
        {
            // Even rounds make up to 39 random characters; odd rounds cut the sound text at a
            // random place and then replace one character.
            char[] text = i % 2 == 0
                ? [.. Enumerable.Range(0, random.Next(40)).Select(_ => alphabet[random.Next(alphabet.Length)])]
                : whole[..random.Next(whole.Length + 1)].ToCharArray();
            if (i % 2 == 1 && text.Length > 0)
                text[random.Next(text.Length)] = alphabet[random.Next(alphabet.Length)];
            try
            {
                string printed = Json.GetJsonFromPropertyTree(Json.GetPropertyTreeFromJson(new string(text)));
                JsonNode.Parse(printed);   // what is printed is sound JSON, whatever came in
            }
            catch (InvalidJsonFormatException)
            {
            }
        }
        errors.Clear();
    }
}
