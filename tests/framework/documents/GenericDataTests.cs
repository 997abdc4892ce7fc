/*
 * Takes fields of an open type, here the abstract Prize, through JSON by way of a property tree
 * kept beside the object. Section supplies such a tree, and Legacy supplies the older form, flat
 * lists of nodes joined by guid, which is converted into the same kind of tree.
 */
using Talvori.Serialization.Json;
using Tumble.Content;

namespace Talvori.Tests.Documents;

public class GenericDataTests : FrameworkTest
{
    public abstract class Prize;
    public class Coins : Prize { public int amount = 3; public List<string> labels = ["a", "b"]; }

    public class Section : IGenericDataProvider
    {
        public int plain = 1;
        [GenericObject] public Prize? prize;
        [GenericObject] public List<Prize>? more;

        PropertyTree tree = new();
        public PropertyTree GenericData => tree;
        public void MarkDirty() { }
        public void UpdateIfDirty() { }
        public PropertyTree? GetGenericData(string path) => tree.GetPropertyTree(path);
        public PropertyTree GetOrCreateGenericData(string path) => tree.GetPropertyTree(path)!;
    }

    static GenericDataTests()
    {
        TypeRegistry.Add(typeof(Coins), "Tests");
        TypeRegistry.Add(typeof(Section), "Tests");
    }

    [Fact]
    public void Values_of_open_types_are_written_from_the_generic_data_and_read_as_objects()
    {
        var filled = new Section { prize = new Coins(), more = [new Coins { amount = 4 }] };
        var section = new Section();
        // Puts the values of filled into the tree of section, whose own prize and more stay null.
        // What the JSON holds for these fields therefore comes from the tree.
        JsonSerializer.FillGenericDataForObject(section, filled, section.GenericData);

        string json = Json.SerializeToString(section);
        var read = Json.DeserializeFromString<Section>(json)!;
        Assert.Equal(3, Assert.IsType<Coins>(read.prize).amount);
        Assert.Equal(["a", "b"], ((Coins)read.prize!).labels);
        Assert.Equal(4, Assert.IsType<Coins>(Assert.Single(read.more!)).amount);
    }

    class Legacy : ILegacyGenericDataProvider
    {
        /// <summary>
        /// The children carry no values here; those stand in GenericObjects under the same
        /// propertyGuid.
        /// </summary>
        public List<GenericObjectNode> RootGenericObjects { get; } = [new() { propertyGuid = "1", path = "prize", type = "T", children = [new() { name = "amount", propertyGuid = "2" }, new() { propertyGuid = "3" }] }];
        public List<GenericObjectNode> GenericObjects { get; } = [new() { propertyGuid = "2", value = "5" }, new() { propertyGuid = "3", value = """{"x":1}""" }];
    }

    /// <summary>
    /// The child amount has guid 2 and so takes the value 5. The other child has no name and gets
    /// its index 1 as key, and its value, being JSON text itself, is opened into a subtree with x.
    /// </summary>
    [Fact]
    public void Old_generic_data_takes_the_new_form() => Assert.Equal(
        """{"prize":{"core_InstanceType":"T","amount":{"core_InstanceValue":"5"},"1":{"x":{"core_InstanceValue":"1"}}}}""",
        Json.GetJsonFromPropertyTree(LegacyGenericDataConverter.ConvertLegacyGenericDataToContainer(new Legacy())));
}
