/*
 * Checks PropertyTree, a tree of text properties and child trees that is read from JSON, asked by
 * paths with slashes and changed by patches. Tests build a tree, act on it and compare its JSON,
 * the events it raised or the lines it logged. Refused additions throw or are only logged,
 * depending on the static state of Exceptions.
 */
using Talvori.Serialization.Json;

namespace Talvori.Tests.Values;

public class PropertyTreeTests : FrameworkTest
{
    static PropertyTree Tree(string json) => Json.GetPropertyTreeFromJson(json);

    [Fact]
    public void Paths_lead_through_child_trees()
    {
        var tree = Tree("""{"audio":{"volumes":{"music":0.5}},"data":{}}""");

        Assert.Equal("0.5", tree.GetProperty("audio/volumes/music")!.Value);
        Assert.Same(tree.PropertyTrees["audio"].PropertyTrees["volumes"], tree.GetPropertyTree("audio/volumes"));
        Assert.True(tree.ContainsPropertyKey("audio/volumes/music"));
        Assert.False(tree.ContainsPropertyTreeKey("audio/volumes/music"));

        Assert.Null(tree.GetPropertyTree("data/none"));
        Assert.Null(tree.GetProperty("none/none"));
        // The two misses before were silent. The next one fails with more than one step left and
        // logs a warning that names the rest of the path, "none/deeper".
        Assert.Empty(lines);
        Assert.Null(tree.GetPropertyTree("audio/none/deeper"));
        Assert.Equal(["Warning: Requested path none/deeper cannot be resolved in property tree "], lines);
    }

    [Fact]
    public void A_key_may_hold_a_slash_itself()
    {
        var tree = new PropertyTree();
        // The key is stored whole in the root and no child tree is made. GetProperty finds it
        // there, but ContainsPropertyKey takes it for a path and says no.
        tree.AddOrUpdateProperty("x/y", "1");
        Assert.Equal("1", tree.GetProperty("x/y")!.Value);
        Assert.False(tree.ContainsPropertyKey("x/y"));
        Assert.Empty(tree.PropertyTrees);
    }

    [Fact]
    public void Asking_with_a_default_makes_the_way_there()
    {
        var tree = new PropertyTree();
        var leaf = tree.GetProperty("a/b", "d");
        leaf.Value = "e";
        Assert.Equal("""{"a":{"b":"e"}}""", Json.GetJsonFromPropertyTree(tree));
        // The property exists by now, so the second default is ignored and the value stays "e".
        Assert.Same(leaf, tree.GetProperty("a/b", "other"));
    }

    [Fact]
    public void A_key_stands_for_one_thing_only()
    {
        var tree = Tree("""{"leaf":1,"tree":{}}""");
        Assert.Contains("property with the same key 'tree'", Assert.Throws<ArgumentException>(() => tree.AddProperty("tree", "2")).Message);
        Assert.Contains("property with the same key 'leaf'", Assert.Throws<ArgumentException>(() => tree.AddProperty("leaf", "2")).Message);
        Assert.Contains("property tree with the same key 'leaf'", Assert.Throws<ArgumentException>(() => tree.AddPropertyTree("leaf", new())).Message);

        Exceptions.Reset();   // a released build goes on
        Assert.Null(tree.AddProperty("tree", "2"));
        Assert.Null(tree.AddProperty(null!, "2"));
        Assert.False(tree.RemoveProperty(null!));
        Assert.Equal("""{"leaf":1,"tree":{}}""", Json.GetJsonFromPropertyTree(tree));
        // One error for each of the three refused calls, while the tree itself stays unchanged.
        Assert.Equal(3, errors.Count);
        ExpectError("Exception has not been thrown! System.ArgumentException");
    }

    [Fact]
    public void A_patch_changes_texts_in_place_and_tells_of_each_level_when_it_is_whole()
    {
        var tree = Tree("""{"a":{"x":1,"y":3},"b":2}""");
        var diary = new List<string>();
        var x = tree.GetProperty("a/x")!;
        x.ValueChangedFrom += (now, before) => diary.Add($"x {before} to {now}");
        tree.GetProperty("a/y")!.ValueChanged += _ => diary.Add("y");
        tree.GetPropertyTree("a")!.ObjectChanged += () => diary.Add("a");
        tree.ObjectChanged += () => diary.Add("root");

        tree.Update(Tree("""{"a":{"x":2,"z":4}}"""));
        // The leaf tells first, then each level from the inside out, when its content is complete;
        // a listener at the root thus sees the whole patch. The property y is not in the patch and
        // stays silent.
        Assert.Equal(["x 1 to 2", "a", "root"], diary);
        // The patch writes into the existing property, so listeners keep their subscription.
        Assert.Same(x, tree.GetProperty("a/x"));
        // Properties are written before child trees, hence "b" comes ahead of "a".
        Assert.Equal("""{"b":2,"a":{"x":2,"y":3,"z":4}}""", Json.GetJsonFromPropertyTree(tree));

        diary.Clear();
        tree.Update(Tree("""{"a":{"x":2}}"""));
        // Nothing differs this time, so x is silent, but the levels that the patch touches tell
        // all the same.
        Assert.Equal(["a", "root"], diary);
    }

    [Fact]
    public void Only_null_replaces_a_child_tree()
    {
        var tree = Tree("""{"a":{"x":1},"b":{"x":1},"c":1}""");
        // Three ways to change the kind: null turns the tree "a" into a property, the 5 for "b" is
        // refused with a warning and leaves the tree, and the property "c" gives way to a tree.
        tree.Update(Tree("""{"a":null,"b":5,"c":{"x":1}}"""));
        Assert.Equal("""{"a":null,"b":{"x":1},"c":{"x":1}}""", Json.GetJsonFromPropertyTree(tree));
        Assert.Equal(["Warning: The change from PropertyTree to Property is not supported for values other than 'null'!"], lines);
    }

    [Fact]
    public void Additions_and_removals_are_told()
    {
        var tree = new PropertyTree();
        int told = 0;
        tree.ObjectChanged += () => told++;
        tree.AddProperty("a", "1");
        tree.AddOrUpdateProperty("a", "1");
        tree.AddPropertyTree("b", new());
        tree.RemovePropertyTree("b");
        tree.RemovePropertyTree("b");
        tree.RemoveProperty("a");
        // Six calls but five notices; whoever changes when a tree tells has to look at this count.
        Assert.Equal(5, told);
    }
}
