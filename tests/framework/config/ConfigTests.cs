/*
 * Checks how a Config turns the sections of a JSON tree into typed objects, keeps them and patches
 * them in place. Read builds the Config, GetDeserializedPropertyTree hands out the object of a
 * section, and Update merges a second tree into the first and into the objects already handed out.
 * Tests therefore fetch an object first, patch afterwards and look at the same reference. Mistakes
 * in the text are reported as errors and do not throw, so each test that provokes them also takes
 * them off the list.
 */
using Talvori.Config;
using Talvori.Serialization.Json;

namespace Talvori.Tests.Configuration;

public class ConfigTests : FrameworkTest
{
    static Config.Config Read(string json) => new(Json.GetPropertyTreeFromJson(json));

    [Fact]
    public void A_section_is_one_object_for_all_who_hold_it()
    {
        var config = Read("""{"kitchen":{"cooks":5}}""");
        var kitchen = config.GetDeserializedPropertyTree<Kitchen>("kitchen");
        // The text does not name a dish, so the field keeps its initial value.
        Assert.Equal((5, "soup"), (kitchen.cooks, kitchen.dish));
        Assert.Same(kitchen, config.GetDeserializedPropertyTree<Kitchen>("kitchen"));
        // Once the cache is cleared, the next request builds a new object, and whoever still holds
        // the old one no longer shares it.
        config.ClearWeakReferences();
        Assert.NotSame(kitchen, config.GetDeserializedPropertyTree<Kitchen>("kitchen"));

        // Asking for a cached section as another type still gives a usable object, here with the
        // chef's default name, but the mismatch is reported.
        Assert.Equal("Ada", config.GetDeserializedPropertyTree<Kitchen.Chef>("kitchen").name);
        ExpectError($"Requested property tree as type '{typeof(Kitchen.Chef)}' is incompatible with instance cache (type '{typeof(Kitchen)}').");
    }

    [Fact]
    public void A_section_that_is_missing_or_broken_has_its_defaults()
    {
        // The named instance type is no Kitchen, so the whole section fails and even its valid
        // cooks value is given up for the default 2.
        var config = Read("""{"broken":{"core_InstanceType":"Talvori.Config.Config","cooks":5}}""");
        var missing = config.GetDeserializedPropertyTree<Kitchen>("kitchen");
        Assert.Equal(2, missing.cooks);
        Assert.Same(missing, config.GetDeserializedPropertyTree<Kitchen>("kitchen"));
        // Two requests, one message: the defaulted object is cached too, and the second request
        // finds it there.
        Assert.Single(lines, l => l == "Info: Could not find property tree data under kitchen. Defaulting values!");
        Assert.Equal(2, config.GetDeserializedPropertyTree<Kitchen>("broken").cooks);
        ExpectError("Json deserialization exception.");
    }

    [Fact]
    public void A_mistyped_word_costs_itself_alone()
    {
        // Neither "Bitter" nor "Sauer" is a Taste. A field keeps its initial value, a list element
        // becomes the enum's default so that those after it keep their places, and a dictionary
        // entry is left out.
        var menu = Read("""{"menu":{"taste":"Bitter","dish":"pie","courses":["Sauer","Sour"],"byGuest":{"Ada":"Sauer","Bob":"Sour"}}}""").GetDeserializedPropertyTree<Menu>("menu");
        Assert.Equal((Taste.Sour, "pie"), (menu.taste, menu.dish));
        Assert.Equal([default, Taste.Sour], menu.courses);
        Assert.Equal(("Bob", Taste.Sour), (Assert.Single(menu.byGuest).Key, menu.byGuest["Bob"]));
        // One error for "Bitter" and one for each of the two "Sauer"; RemoveAll both counts them
        // and takes them off the list.
        Assert.Equal(3, errors.RemoveAll(static e => e.Contains("'Bitter'") || e.Contains("'Sauer'")));
    }

    sealed class Menu
    {
        public Taste taste = Taste.Sour;
        public string dish = "";
        public List<Taste> courses = [];
        public Dictionary<string, Taste> byGuest = [];
    }

    [Fact]
    public void A_patch_changes_the_section_in_use_and_tells_it_once()
    {
        var config = Read("""{"kitchen":{"cooks":5}}""");
        var kitchen = config.GetDeserializedPropertyTree<Kitchen>("kitchen");
        int told = 0;
        // Adding cooks instead of 1 checks two things at once: a second call would make 14, and a
        // call before the new value is in place would make 5.
        kitchen.UpdatedExternally += () => told += kitchen.cooks;

        // The word "NULL" sets a text to null, and a list is addressed by index, so "3" means the
        // fourth table.
        config.Update(Json.GetPropertyTreeFromJson("""
            {"kitchen":{"cooks":7,"dish":"NULL","tables":{"3":8},"prices":{"soup":4,"cake":9},"chef":{"stars":3}},"garden":{"trees":1}}
            """));

        Assert.Equal(7, told);
        Assert.Null(kitchen.dish);
        // The list had two elements; index 3 makes it grow, and the gap at index 2 is filled with
        // 0.
        Assert.Equal([4, 6, 0, 8], kitchen.tables);
        // The dictionary takes the new price of the soup it knows, but the unknown cake is not
        // added to the live object.
        Assert.Equal(4, Assert.Single(kitchen.prices).Value);
        Assert.Equal(("Ada", 3), (kitchen.chef.name, kitchen.chef.stars));
        // No object was ever asked for under garden, yet the tree itself has taken the patch in.
        Assert.Equal("1", config.GetProperty("garden/trees")!.Value);
    }

    [Fact]
    public void What_a_patch_gets_wrong_is_told_and_the_rest_counts()
    {
        var config = Read("""{"kitchen":{}}""");
        var kitchen = config.GetDeserializedPropertyTree<Kitchen>("kitchen");
        config.Update(Json.GetPropertyTreeFromJson("""
            {"kitchen":{"taste":"Bitter","colour":"red","ovens":{"1":100},"tables":{"999999999":1,"first":2},"chef":"Bob","cooks":9}}
            """));
        // An array keeps its length, a huge index does not make the list grow, and neither a word
        // as index nor a text in place of an object is taken. The valid cooks value comes last in
        // the patch and still arrives.
        Assert.Equal((Taste.Sour, 1, 2, 9), (kitchen.taste, kitchen.ovens.Length, kitchen.tables.Count, kitchen.cooks));
        foreach (string error in new[] { "'Bitter'", "`colour`", "Dynamic expansion of arrays", "element 999999999", "\"first\"", "field: chef" })
            Assert.Contains(errors, e => e.Contains(error));
        errors.Clear();
    }

    [Fact]
    public void A_section_that_fails_on_a_patch_does_not_keep_it_from_the_others()
    {
        var config = Read("""{"stove":{},"kitchen":{}}""");
        var stove = config.GetDeserializedPropertyTree<Stove>("stove");
        var kitchen = config.GetDeserializedPropertyTree<Kitchen>("kitchen");
        // The stove stands first and throws from its update hook once heat is set, so the kitchen
        // gets its values only if that exception is caught for each section.
        config.Update(Json.GetPropertyTreeFromJson("""{"stove":{"heat":9},"kitchen":{"cooks":4}}"""));
        Assert.Equal((9, 4), (stove.heat, kitchen.cooks));
        ExpectError("The section \"stove\" failed to take a patch over: System.InvalidOperationException: too hot");
    }

    [Fact]
    public void Who_holds_the_whole_hears_of_each_change()
    {
        var config = Read("""{"cooks":5}""");
        // The object is made from the root, not from a section, so a patch to the garden, of which
        // it has no field, concerns it too.
        var whole = config.DeserializePropertyTree<House>(config)!;
        config.Update(Json.GetPropertyTreeFromJson("""{"garden":{"trees":1}}"""));
        // The counter is shared by both watcher methods, so 2 fits one call of each.
        Assert.Equal((5, 2), (whole.cooks, whole.told));
    }

    public sealed class House : IContainerUpdateWatcher, IPropertyTreeUpdateWatcher
    {
        public int cooks, told;
        public void OwnerContainerUpdated() => told++;
        public void OwnerPropertyTreeUpdated() => told++;
    }

    public sealed class Stove : ConfigNode
    {
        public int heat;
        public override string Key => "stove";
        protected override void OnContentExternallyUpdated() => throw new InvalidOperationException("too hot");
    }
}
