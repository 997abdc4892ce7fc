/*
 * Checks the mapping between objects and JSON text in both directions: which fields are written,
 * how numbers, collections and structs look, when a type name travels with a value, and what
 * happens to input that does not fit. The nested types are the samples, and many of their initial
 * values reappear in the expected texts. The static constructor registers them, so that a type
 * name in the data can be resolved. Expected texts are compared character by character, which
 * makes field order and number format part of the contract.
 */
using System.Globalization;
using System.Runtime.Serialization;
using Talvori.Serialization.Json;
using Tumble.Content;
using Tumble.Objects;

namespace Talvori.Tests.Documents;

public class JsonObjectTests : FrameworkTest
{
    public enum Colour { Red, Green = 5 }

    /// <summary>
    /// On the enum, the attribute has fields of this type written by name; on a single field, as on
    /// text below, it does so for that field alone.
    /// </summary>
    [SerializeToJsonAsString]
    public enum Side { Left, Right }

    public class Base
    {
        public int inherited = 1;
    }

    /// <summary>
    /// Each field shows one rule. Delegates, properties, unmarked private fields and those marked
    /// as excluded stay out of the JSON, while an attribute can bring in a private or readonly
    /// field.
    /// </summary>
    public class Vehicle : Base, IDeserializationCallback
    {
        public int wheels = 5;
        int secret = 1;
        [Stored] int stored = 2;
        [SerializeToJson] readonly int marked = 3;
        [DontSerializeToJson] public int left = 4;
        [NonSerialized] public int out1 = 4;
        [SerializeToJsonAs("event_type")] public string? name = "x";
        public Colour colour = Colour.Green;
        [SerializeToJsonAsString] public Colour text = Colour.Green;
        public Side side;
        public Action? callback;
        public int Property { get; set; } = 9;

        public int Sum => secret + stored + marked;
        [DontSerializeToJson] public int calls;
        public void OnDeserialization(object? sender) => calls++;
    }

    public interface IAnimal;
    public class Dog : IAnimal { public string bark = "wow"; }
    public class Zoo
    {
        public IAnimal? best;
        public List<IAnimal> all = [];
        public object? anything;
    }

    /// <summary>
    /// Counts its instances, so a test can tell whether a refused type was constructed all the
    /// same.
    /// </summary>
    public class Stranger { public static int made; public Stranger() => made++; }

    public class Numbers
    {
        public float f = 0.1f, big = 1e7f;
        public double third = 1d / 3, huge = 1e20;
        public char c = 'A';
        public decimal money = 1.50m;
        public bool yes = true;
        public DateTime date = new(2024, 5, 1, 12, 30, 45, 678);
        public TimeSpan span = TimeSpan.FromHours(-26.5);
        public long? maybe = -5;
        public byte? none;
    }

    public struct Spot { public int x, y; }
    public class Map { public Spot start; public Spot? goal = new Spot { x = 3 }; public Spot? detour; }

    public class Lists
    {
        public List<string> texts = ["a"];
        public int[,] grid = { { 1, 2 }, { 3, 4 } };
        public List<int>[] lists = [[1, 2], [3]];
        public int[] empty = [];
        public Dictionary<string, int> map = new() { ["a\"b"] = 1 };
        public Dictionary<Colour, Base> objects = new() { [Colour.Red] = new() };
    }

    static JsonObjectTests()
    {
        foreach (var type in typeof(JsonObjectTests).GetNestedTypes())
            TypeRegistry.Add(type, "Tests");
    }

    [Fact]
    public void Public_and_marked_fields_are_written_the_derived_class_first() => Assert.Equal(
        """{"wheels":5,"stored":2,"marked":3,"event_type":"x","colour":5,"text":"Green","side":"Left","inherited":1}""",
        Json.SerializeToString(new Vehicle()));

    [Fact]
    public void Fields_are_read_by_name_or_alias_and_others_keep_what_they_had()
    {
        var vehicle = Json.DeserializeFromString<Vehicle>(
            """{"wheels":"7","stored":10,"secret":100,"event_type":"boat","colour":"Green","side":1,"inherited":3,"left":9,"unknown":{"a":1}}""")!;
        // The data cannot reach secret, so Sum is 1 + 10 + 3 = 14, and left keeps its 4. A number
        // may come as text, and an enum by name or by number. The final 1 shows that
        // OnDeserialization ran once.
        Assert.Equal((7, 14, "boat", Colour.Green, Side.Right, 3, 4, 1),
            (vehicle.wheels, vehicle.Sum, vehicle.name, vehicle.colour, vehicle.side, vehicle.inherited, vehicle.left, vehicle.calls));
        // The field's own name is accepted in reading besides its alias.
        Assert.Equal("car", Json.DeserializeFromString<Vehicle>("""{"name":"car"}""")!.name);
        Assert.Equal(5, Json.DeserializeFromString<Vehicle>("{}")!.wheels);
    }

    [Fact]
    public void Numbers_have_fixed_digits_in_every_language()
    {
        // The double is cut to 15 digits, the char is written as its code 65, the decimal keeps
        // its trailing zero, and the date loses its 678 milliseconds. Minus 26.5 hours is one day,
        // two hours and thirty minutes, all negative.
        const string written = """{"f":0.1,"big":1E+07,"third":0.333333333333333,"huge":1E+20,"c":65,"money":1.50,"yes":true,"date":"2024-05-01T12:30:45","span":"-1.02:30:00","maybe":-5,"none":null}""";
        var before = CultureInfo.CurrentCulture;
        // German uses a decimal comma, so any number formatted by the current culture would differ
        // from the expected text. The culture is put back in the finally block, or it would leak
        // into whatever runs next.
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        try
        {
            Assert.Equal(written, Json.SerializeToString(new Numbers()));
            Assert.Equal(written, Json.SerializeToString(Json.DeserializeFromString<Numbers>(written)));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
        Assert.Equal('A', Json.DeserializeFromString<Numbers>("""{"c":"A"}""")!.c);
    }

    [Fact]
    public void Lists_arrays_and_dictionaries_come_back()
    {
        // The two-dimensional array is written as nested lists. An enum used as a key is written
        // by name, although a plain Colour field is written as a number.
        const string written = """{"texts":["a"],"grid":[[1,2],[3,4]],"lists":[[1,2],[3]],"empty":[],"map":{"a\"b":1},"objects":{"Red":{"inherited":1}}}""";
        Assert.Equal(written, Json.SerializeToString(new Lists()));
        var read = Json.DeserializeFromString<Lists>(written)!;
        Assert.Equal(written, Json.SerializeToString(read));
        Assert.Equal(4, read.grid[1, 1]);
        Assert.Equal(["1", "a"], Json.DeserializeFromString<List<string>>("""[1,"a"]"""));
    }

    [Fact]
    public void Structs_come_back_also_where_there_may_be_none()
    {
        const string written = """{"start":{"x":0,"y":0},"goal":{"x":3,"y":0},"detour":null}""";
        Assert.Equal(written, Json.SerializeToString(new Map()));
        Assert.Equal(written, Json.SerializeToString(Json.DeserializeFromString<Map>(written)));
    }

    [Fact]
    public void An_object_that_could_be_of_several_types_carries_its_own()
    {
        // Dog is declared as IAnimal in both places, so the reader needs the name to know what to
        // make. An object of exactly the declared type, like Base in Lists, is written without
        // one.
        string dog = """{"core_InstanceType":"Talvori.Tests.Documents.JsonObjectTests+Dog, Tests","bark":"wow"}""";
        string written = $$"""{"best":{{dog}},"all":[{{dog}}],"anything":null}""";
        Assert.Equal(written, Json.SerializeToString(new Zoo { best = new Dog(), all = [new Dog()] }));
        var zoo = Json.DeserializeFromString<Zoo>(written)!;
        Assert.IsType<Dog>(zoo.best);
        Assert.IsType<Dog>(zoo.all[0]);
    }

    [Fact]
    public void Data_can_not_make_what_does_not_belong_there()
    {
        string stranger = $$"""{"core_InstanceType":"{{typeof(Stranger).FullName}}"}""";
        // Stranger is registered but is neither an IAnimal nor a Dog. It is refused before its
        // constructor runs, which the counter confirms.
        Assert.Throws<InvalidCastException>(() => Json.DeserializeFromString<Zoo>($$"""{"best":{{stranger}}}"""));
        Assert.Throws<InvalidCastException>(() => Json.DeserializeFromString<Dog>(stranger));
        Assert.Equal(0, Stranger.made);

        // A field of type object would accept any instance, so the cast cannot refuse this one.
        // The unregistered type is not made, and the data becomes a plain dictionary.
        var zoo = Json.DeserializeFromString<Zoo>("""{"anything":{"core_InstanceType":"System.IO.FileStream, System.Private.CoreLib","path":"x"}}""")!;
        Assert.IsType<Dictionary<string, object>>(zoo.anything);
    }

    [Fact]
    public void Without_a_type_texts_maps_and_lists_are_made()
    {
        // With object as the target nothing tells what 1 should be, so numbers stay texts, and
        // lists become object arrays.
        var read = (Dictionary<string, object>)Json.DeserializeFromString<object>("""{"a":1,"b":{"c":null},"d":["x",[2]]}""")!;
        Assert.Equal("1", read["a"]);
        Assert.Null(((Dictionary<string, object>)read["b"])["c"]);
        Assert.Equal("2", ((object[])((object[])read["d"])[1])[0]);
    }

    [Fact]
    public void Null_empties_a_field_also_as_a_text_unless_asked_otherwise()
    {
        Assert.Null(Json.DeserializeFromString<Vehicle>("""{"name":null}""")!.name);
        // By default the quoted text null counts as null too; NullToString keeps it as a text. For
        // an int, null gives 0 and not the initial 5.
        Assert.Null(Json.DeserializeFromString<Vehicle>("""{"name":"null"}""")!.name);
        Assert.Equal(0, Json.DeserializeFromString<Vehicle>("""{"wheels":null}""")!.wheels);
        Assert.Equal("null", Json.DeserializeFromString<Vehicle>("""{"name":"null"}""", StringNullTreatment.NullToString)!.name);
    }

    [Fact]
    public void What_does_not_fit_is_told_and_becomes_zero_but_an_unknown_member_ends_the_reading()
    {
        // The field starts as true, so false shows that the failed value was replaced by the
        // default of its type.
        Assert.False(Json.DeserializeFromString<Numbers>("""{"yes":"yes"}""")!.yes);
        ExpectError("Can't parse and match type for field: yes with value 'yes'");
        // Enum names are matched with their case, so green is not Green. Besides the reported
        // error, this one throws and names the class and field.
        var error = Assert.Throws<ArgumentException>(() => Json.DeserializeFromString<Vehicle>("""{"colour":"green"}"""));
        Assert.Contains("Vehicle.colour holds a", error.Message);
        ExpectError("Can't parse and match type for field: colour with value 'green'");
        // The dictionary is empty, so the complaint comes from the key type and not from an entry.
        Json.SerializeToString(new Dictionary<Base, int>());
        ExpectError("can't be used as a key in serialized dictionary!");
        Assert.Throws<ArgumentException>(() => Json.DeserializeFromPropertyTree(typeof(Base), null));
    }
}
