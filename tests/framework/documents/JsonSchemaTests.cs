/*
 * Generates a schema from the nested Cake type and checks how it describes a number, a list, an
 * enum, a reference to the type itself and an abstract type. The nested types serve as input
 * alone, so renaming them, or adding or moving a field of Cake, changes the expected names and the
 * order of keys below.
 */
using Talvori.Serialization.Json;
using Tumble.Content;

namespace Talvori.Tests.Documents;

public class JsonSchemaTests : FrameworkTest
{
    public enum Taste { Sweet = 1, Sour = 5 }

    public sealed class Cake
    {
        public int layers;
        public List<string> fillings = [];
        public Taste taste;
        public Cake? below;
        public byte candles;
        public Topping? topping;
        [HideInInspector] public string recipe = "";
    }

    public abstract class Topping;
    public sealed class Cherry : Topping;
    public sealed class Cream : Topping;

    [Fact]
    public void A_type_is_described_with_all_that_its_fields_may_hold()
    {
        // Topping is abstract and cannot be a value itself; these two registered subclasses make
        // up the 2 possible types expected for the field further down.
        TypeRegistry.Add(typeof(Cherry), "Test");
        TypeRegistry.Add(typeof(Cream), "Test");
        var schema = JsonSchemaGenerator.Generate(typeof(Cake));

        Assert.Equal("Cake", schema.GetFieldDefinition(typeof(Cake).FullName!, null)!.title);
        var cake = (ComplexSchemaTypeDefinition)schema.GetTypeDefinition(typeof(Cake))!;
        Assert.Equal(["layers", "fillings", "taste", "below", "candles", "topping", "recipe"], cake.properties.Keys);
        Assert.Equal("integer", schema.GetTypeDefinitionForRef("int")!.type);
        Assert.Equal(["string"], ((ArraySchemaTypeDefinition)schema.GetTypeDefinitionForRef("List<System.String>")!).element.possibleTypesId);
        Assert.Equal(new() { ["Sweet"] = "1", ["Sour"] = "5" }, ((EnumSchemaTypeDefinition)schema.GetTypeDefinition(typeof(Taste))!).values);
        Assert.Equal([typeof(Cake).FullName!], cake.properties["below"].possibleTypesId);
        // Unlike int, a byte comes out as an object type with no properties.
        Assert.Empty(((ComplexSchemaTypeDefinition)schema.GetTypeDefinition(typeof(byte))!).properties);
        Assert.Equal((true, 2), (cake.properties["topping"].isGeneric, cake.properties["topping"].possibleTypes.Length));
        Assert.True(schema.GetFieldDefinition("recipe", typeof(Cake))!.hideInInspector);
        Assert.Null(schema.GetTypeDefinitionForRef(""));
    }
}
