/*
 * Checks how ReflectionUtility turns names into types and back, lists deriving types and makes
 * objects. The nested types are the material: the static constructor puts them into the
 * TypeRegistry under the module "Tests", and their attributes give them former names, which only
 * some lookups follow.
 */
using Talvori.Utility;
using Tumble.Content;

namespace Talvori.Tests.Types;

public class ReflectionUtilityTests : FrameworkTest
{
    /// <summary>
    /// One former name stands without a module and one with it, so both forms of old data are
    /// covered.
    /// </summary>
    [FormerlyKnownAs("Old.Thing")]
    [FormerlyKnownAs("Old.Thing, OldModule")]
    public class Thing(int size = 1)
    {
        public int Size => size;
    }

    [FormerlyKnownAs("Old.Box, OldModule")]
    public class Box<T>;

    public interface IAnimal;
    public abstract class Bird : IAnimal;
    public class Owl : Bird;
    public class Cat : IAnimal;

    /// <summary>
    /// Runs once for the class, before its first test. GetNestedTypes returns public types only, so
    /// a new sample type has to be public to be registered.
    /// </summary>
    static ReflectionUtilityTests()
    {
        foreach (var type in typeof(ReflectionUtilityTests).GetNestedTypes())
            TypeRegistry.Add(type, "Tests");
    }

    [Fact]
    public void A_type_is_found_by_every_form_of_its_name()
    {
        var type = typeof(Thing);
        Assert.Same(type, ReflectionUtility.GetTypeIncludingFormerNames(type.FullName));
        Assert.Same(type, ReflectionUtility.GetTypeIncludingFormerNames(type.FullName + ", Tests"));
        Assert.Same(type, ReflectionUtility.GetTypeIncludingFormerNames(type.AssemblyQualifiedName));
        Assert.Same(type, ReflectionUtility.GetTypeIncludingFormerNames("Old.Thing"));
        // Version, culture and key token do not count in the search; type and module do, so
        // "Old.Thing, Elsewhere" finds nothing.
        Assert.Same(type, ReflectionUtility.GetTypeIncludingFormerNames("Old.Thing, OldModule, Version=1.0.0.0, Culture=neutral, PublicKeyToken=null"));
        Assert.Same(typeof(Thing[]), ReflectionUtility.GetTypeIncludingFormerNames("Old.Thing[]"));
        Assert.Null(ReflectionUtility.GetTypeIncludingFormerNames("Old.Thing, Elsewhere"));
        // GetType does not follow former names; only the longer method does.
        Assert.Null(ReflectionUtility.GetType("Old.Thing"));
        Assert.Null(ReflectionUtility.GetTypeIncludingFormerNames(""));
    }

    [Fact]
    public void Stored_names_lead_back_to_their_types()
    {
        // Covers arrays within arguments, arrays of generics, several dimensions and nested
        // arguments, since each of them needs its own brackets in the name.
        foreach (var type in new[] { typeof(Thing), typeof(Box<Thing>), typeof(Box<float[]>[]), typeof(List<int>), typeof(Dictionary<string, Box<Thing[,]>>), typeof(int?) })
            Assert.Same(type, ReflectionUtility.GetTypeIncludingFormerNames(ReflectionUtility.GetTypeName(type)));
        // Stored names carry the short module name without a version, so they outlast a new
        // version of the module.
        Assert.Equal("Talvori.SmartProperty`1[[System.Single, System.Private.CoreLib]], Core", ReflectionUtility.GetTypeName(typeof(SmartProperty<float>)));
    }

    [Fact]
    public void Former_names_count_inside_generic_names_that_tell_their_module()
    {
        Assert.Same(typeof(Box<Thing>), ReflectionUtility.GetTypeIncludingFormerNames("Old.Box`1[[Old.Thing, OldModule]], OldModule"));

        // The full name of an open generic type ends in `1 without arguments, so adding the
        // brackets gives a closed name. Without a module behind them it throws; with ", Tests" the
        // former name inside is resolved.
        string bare = typeof(Box<>).FullName + "[[Old.Thing, OldModule]]";
        Assert.Same(typeof(Box<Thing>), ReflectionUtility.GetTypeIncludingFormerNames(bare + ", Tests"));
        Assert.Contains($"Invalid type name exception for type '{bare}'", Assert.Throws<TypeLoadException>(() => ReflectionUtility.GetTypeIncludingFormerNames(bare)).Message);
    }

    /// <summary>
    /// These are real types that are not to be had from data, also when hidden as a generic
    /// argument, and names with broken brackets or too many dimensions. The result must be null and
    /// not an exception; a logged error is allowed but not demanded.
    /// </summary>
    [Theory]
    [InlineData("System.Diagnostics.Process")]
    [InlineData("System.IO.FileInfo, System.Private.CoreLib")]
    [InlineData("System.Collections.Generic.List`1[[System.Diagnostics.Process, System]], mscorlib")]
    [InlineData("A`1[[")]
    [InlineData("]],[[")]
    [InlineData("System.Int32[,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,]")]
    [InlineData("Talvori.FilteredLogger.MessageArgs[]")]
    public void Names_of_what_data_may_not_have_or_nobody_can_make_lead_nowhere(string name)
    {
        Assert.Null(ReflectionUtility.GetTypeIncludingFormerNames(name));
        errors.Clear();
    }

    [Fact]
    public void Deriving_types_are_listed_as_asked()
    {
        Assert.Equal([typeof(Owl), typeof(Cat)], ReflectionUtility.GetInheritingTypes(typeof(IAnimal)));
        Assert.Equal([typeof(Bird), typeof(Owl), typeof(Cat)], ReflectionUtility.GetInheritingTypes(typeof(IAnimal), includeAbstract: true));
        // Excluding Bird takes out Bird itself as well as Owl, which derives from it.
        Assert.Equal([typeof(Cat)], ReflectionUtility.GetInheritingTypes(typeof(IAnimal), includeAbstract: true, excludingDerivingFrom: [typeof(Bird)]));
        // IsAssignableFrom says no for an open generic type, so the method has to compare the
        // generic definitions up the chain of bases.
        Assert.True(ReflectionUtility.InheritsOrImplements(typeof(Serialization.Json.JsonProperty), typeof(SmartProperty<>)));
    }

    [Fact]
    public void Objects_and_defaults_are_made_by_type()
    {
        // The 5 has to reach the constructor, as its default would give a size of 1.
        Assert.Equal(5, ((Thing)ReflectionUtility.CreateInstance("Old.Thing", 5)!).Size);
        Assert.Null(ReflectionUtility.CreateInstance((Type?)null));
        Assert.Equal(0, ReflectionUtility.GetDefaultValue(typeof(int)));
        Assert.Null(ReflectionUtility.GetDefaultValue(typeof(string)));
        Assert.Throws<ArgumentException>(() => ReflectionUtility.GetArrayTypeElementType(typeof(string)));
    }
}
