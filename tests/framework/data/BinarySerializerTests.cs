/*
 * Checks that objects survive the way through BinarySerializer and back, also when their class has
 * changed since or the data is damaged. The nested classes are the samples: Everything has a field
 * of many kinds, and Before and After play the old and the new shape of one class. The static
 * constructor registers them with TypeRegistry before any test runs. One test reads a fixed text,
 * so a change to the format must keep the reader able to understand it.
 */
using Talvori.Serialization;
using Tumble.Content;
using Tumble.Objects;

namespace Talvori.Tests.Data;

public class BinarySerializerTests : FrameworkTest
{
    /// <summary>
    /// The gap before 7 tells a stored value from a mere position in the enum.
    /// </summary>
    public enum Side { Left, Right = 7 }

    /// <summary>
    /// The values sit at awkward places: the limits of long and ulong, a zero character and a
    /// surrogate pair within a text, a null, a negative time span with a fraction of a millisecond.
    /// </summary>
    public class Everything
    {
        public int number = -5;
        public long big = long.MinValue;
        public ulong biggest = ulong.MaxValue;
        public float real = 0.1f;
        public decimal money = 1.50m;
        public char letter = 'ß';
        public string? text = "a\0é😀";
        public string? nothing;
        public Side side = Side.Right;
        public Side? maybe = Side.Left;
        public DateTime date = new(2024, 5, 1, 12, 0, 0, DateTimeKind.Utc);
        public TimeSpan span = TimeSpan.FromMilliseconds(-1.5);
        public int[] list = [1, 2];
        /// <summary>
        /// The list is declared for Base but holds a Derived, so the actual type has to be stored
        /// with the element.
        /// </summary>
        public List<Base> objects = [new Derived(), new Base()];
        public Dictionary<Side, List<string>> map = new() { [Side.Right] = ["x"] };
        public object? open = 3;
        /// <summary>
        /// A private field is stored only with this attribute. The plain one below is not, so a
        /// value set to it is lost and its initial 3 returns.
        /// </summary>
        [Stored] bool marked = true;
        int unmarked = 3;

        public bool Marked => marked;
        public int Unmarked { get => unmarked; set => unmarked = value; }
    }

    public class Base { public int a = 1; }

    [FormerlyKnownAs("Old.Derived, Tests")]
    public class Derived : Base { public int b = 2; }

    public class Before { public int kept = 5; public Derived gone = new(); public int number = 3; }

    /// <summary>
    /// Carries the full name of Before as a former name, so data written from a Before can be read
    /// as an After.
    /// </summary>
    [FormerlyKnownAs("Talvori.Tests.Data.BinarySerializerTests+Before, Talvori.Tests")]
    public class After { public int kept; [FormerName("number")] public float renamed; public string added = "default"; }

    static BinarySerializerTests()
    {
        // Before is left out, as its name is to lead to After. GetNestedTypes returns public types
        // only, so a sample class that is not public would be missing here.
        foreach (var type in typeof(BinarySerializerTests).GetNestedTypes().Where(type => type != typeof(Before)))
            TypeRegistry.Add(type, "Tests");
    }

    [Fact]
    public void An_object_comes_back_with_all_that_it_holds()
    {
        var before = new Everything { Unmarked = 9 };
        var after = BinarySerializer.Deserialize<Everything>(BinarySerializer.SerializeToString(before))!;
        // Comparing the JSON of both covers the stored fields without an Equals on each class; the
        // checks below look at some of them directly.
        Assert.Equal(Serialization.Json.Json.SerializeToString(before), Serialization.Json.Json.SerializeToString(after));
        Assert.Equal(before.text, after.text);
        Assert.Equal(before.date, after.date);
        Assert.IsType<Derived>(after.objects[0]);
        Assert.Equal(3, after.open);
        Assert.True(after.Marked);
        Assert.Equal(3, after.Unmarked);
    }

    [Fact]
    public void Fields_may_come_go_and_change_their_name_or_kind_of_number()
    {
        var read = BinarySerializer.Deserialize<After>(BinarySerializer.Serialize(new Before()))!;
        // kept arrives as 5 instead of its own 0, the int number becomes the float renamed, gone
        // has no field any more and is skipped, and added is not in the data, so it keeps its
        // initial value.
        Assert.Equal((5, 3f, "default"), (read.kept, read.renamed, read.added));
    }

    /// <summary>What the first release wrote must be readable for good. This text never changes.</summary>
    [Fact]
    public void Data_of_the_first_release_is_readable()
    {
        const string stored = "ARMBDwt2b2x1bWVNdXNpYxQAH1RhbHZvcmkuRGF0YS5Qcm9wZXJ0eURhdGEsIERhdGECAAhwcm9wZXJ0eRQARlRhbHZvcmkuU21hcnRQcm9wZXJ0eWAxW1tTeXN0ZW0uU2luZ2xlLCBTeXN0ZW0uUHJpdmF0ZS5Db3JlTGliXV0sIENvcmUBAAtzdG9yZWRWYWx1ZQsAAEA/AAd2ZXJzaW9uCAA=";
        var read = BinarySerializer.Deserialize<Dictionary<string, Talvori.Data.PropertyData>>(stored)!;
        Assert.Equal(0.75f, read["volumeMusic"].Property.Value);
    }

    [Fact]
    public void Damaged_data_fails_and_does_no_harm()
    {
        byte[] whole = BinarySerializer.Serialize(new Everything());
        var random = new Random(3);
        for (int i = 0; i < 5000; i++)
        {
            // At least one byte is kept so that there is one to overwrite; the upper bound is
            // exclusive, so the full length occurs as well.
            byte[] damaged = whole[..random.Next(1, whole.Length + 1)];
            damaged[random.Next(damaged.Length)] = (byte)random.Next(256);
            // Both an exception and a result are accepted; what must not happen is that the run
            // hangs or brings the process down.
            Record.Exception(() => BinarySerializer.Deserialize<Everything>(damaged));
        }
        errors.Clear();

        // Bad input can be told apart by its exception: text that is no Base64, intact data of an
        // unrelated class, and bytes that are no valid data.
        Assert.Throws<FormatException>(() => BinarySerializer.Deserialize<Everything>("no Base64!"));
        Assert.Throws<InvalidCastException>(() => BinarySerializer.Deserialize<Derived>(BinarySerializer.Serialize(new Everything())));
        Assert.Throws<InvalidDataException>(() => BinarySerializer.Deserialize<Everything>([2, 0]));
    }

    [Fact]
    public async Task Later_changes_do_not_reach_a_text_on_its_way()
    {
        var thing = new Base();
        var text = BinarySerializer.SerializeToStringAsync(thing);
        // Changed after the call but before the text is finished; the 1 read at the end shows that
        // the content was taken at the call.
        thing.a = 100;
        Assert.False(text.IsCompleted);
        // The text gets finished while frames pass, so they are run before the await.
        Frames(5);
        Assert.Equal(1, BinarySerializer.Deserialize<Base>(await text)!.a);
    }
}
