/*
 * Checks how ConfigTools applies patches on top of a shipped configuration, stores them and takes
 * them back. Ship writes the configuration with its hash, Kitchen reads the section from the
 * configuration now loaded, and AfterRestart drops the cache so that the next load starts from the
 * files again. A permanent patch leaves two files, the patch and a counter-patch that undoes it,
 * and the next patch needs the latter to get back to the shipped state. Many tests compare an
 * object held since before the patch with one loaded after a restart, because both must show the
 * same values.
 */
using System.IO.Compression;
using System.Text;
using Talvori.Config;
using Tumble.Storage;

namespace Talvori.Tests.Configuration;

/// <summary>What a remote patch changes holds over restarts until another one comes, or another version of the game.</summary>
public class RemotePatchTests : FrameworkTest
{
    const string Text = """{"kitchen":{"cooks":5,"dish":"bread"}}""";

    /// <summary>
    /// xUnit makes a new instance for each test, so each starts with this configuration in place.
    /// </summary>
    public RemotePatchTests() => Ship(Text);

    static string PatchFile => Path.Combine(Folders.Data, ConfigTools.LastPatchFilename);
    static string CounterPatchFile => Path.Combine(Folders.Data, ConfigTools.LastCounterPatchFilename);

    static void Ship(string text, string? hash = null, bool zipped = false)
    {
        string folder = Path.Combine(Folders.Content, "common/Core");
        Directory.CreateDirectory(folder);
        // The hash is that of the unpacked text in both forms. The line break at the end must not
        // count when the hashes are compared.
        File.WriteAllText(Path.Combine(folder, "config.md5"), (hash ?? ConfigTools.GetChecksum(text)) + "\n");
        File.WriteAllText(Path.Combine(folder, "config.json"), zipped ? "" : text);
        if (!zipped)
            return;
        // Disposed when the method returns, which writes out the last of the compressed data and
        // closes the file; before that it could not be read in full.
        using var zip = new GZipStream(File.Create(Path.Combine(folder, "compressed_config.bytes")), CompressionMode.Compress);
        zip.Write(Encoding.UTF8.GetBytes(text));
    }

    /// <summary>
    /// Goes through LoadConfig on each access, so it gives a new object after a reset, while one
    /// kept in a variable stays the old one.
    /// </summary>
    static Kitchen Kitchen => ConfigTools.LoadConfig().GetDeserializedPropertyTree<Kitchen>("kitchen");

    static Kitchen AfterRestart()
    {
        ConfigTools.ResetConfigCache();
        return Kitchen;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_configuration_is_read_plain_or_zipped_and_compared_with_its_hash(bool zipped)
    {
        Ship(Text, zipped: zipped);
        Assert.Equal(5, AfterRestart().cooks);
        Assert.True(ConfigTools.IsHashValid);
        // A hash that does not match only clears IsHashValid; the configuration is used all the
        // same.
        Ship(Text, hash: "another", zipped);
        Assert.Equal(5, AfterRestart().cooks);
        Assert.False(ConfigTools.IsHashValid);
    }

    [Fact]
    public void A_damaged_configuration_leaves_everything_at_its_defaults()
    {
        Ship("{kitchen");
        Assert.Equal(2, AfterRestart().cooks);
        ExpectError("Corrupted config file. Check config.json.");

        Ship(Text, zipped: true);
        // Plain text under the name of the zipped file cannot be unpacked, and ends in the same
        // error and defaults as broken JSON.
        File.WriteAllText(Path.Combine(Folders.Content, "common/Core/compressed_config.bytes"), Text);
        Assert.Equal(2, AfterRestart().cooks);
        ExpectError("Corrupted config file. Check config.json.");
    }

    [Fact]
    public void The_next_patch_takes_back_what_the_last_one_changed()
    {
        var live = Kitchen;
        ConfigTools.ApplyPatch("""{"kitchen":{"cooks":9,"taste":0,"chef":{"stars":3}}}""", permanent: true);
        Assert.Equal((9, Taste.Sweet, 3), (live.cooks, live.taste, live.chef.stars));
        // A tuple is evaluated from left to right: AfterRestart resets the cache first, and the
        // later reads use the configuration it loaded.
        Assert.Equal((9, Taste.Sweet, 3), (AfterRestart().cooks, Kitchen.taste, Kitchen.chef.stars));
        // The counter-patch covers only what the patch touched. The shipped text had cooks at 5;
        // it had no taste or chef, so these are null, which takes them back to their defaults. The
        // comparison is by text, so the order of the keys counts as well.
        Assert.Equal("""{"kitchen":{"chef":null,"cooks":5,"taste":null}}""", File.ReadAllText(CounterPatchFile));

        live = Kitchen;
        ConfigTools.ApplyPatch("""{"kitchen":{"dish":"cake"}}""", permanent: true);
        // The second patch names only the dish, yet cooks, taste and stars are back: the first
        // patch was undone before the second was applied.
        Assert.Equal((5, Taste.Sour, 1, "cake"), (live.cooks, live.taste, live.chef.stars, live.dish));
        Assert.Equal((5, Taste.Sour, 1, "cake"), (AfterRestart().cooks, Kitchen.taste, Kitchen.chef.stars, Kitchen.dish));
        // Measured against the shipped text and not against the state the first patch left, so
        // cooks does not appear here.
        Assert.Equal("""{"kitchen":{"dish":"bread"}}""", File.ReadAllText(CounterPatchFile));
    }

    [Fact]
    public void What_a_patch_added_to_lists_goes_with_it()
    {
        Ship("""{"kitchen":{"tables":[4],"prices":{"soup":3},"helpers":[{"name":"Bo"}]}}""");
        ConfigTools.ApplyPatch("""{"kitchen":{"tables":{"1":6},"prices":{"cake":5},"helpers":{"1":{"name":"Cy"}}}}""", permanent: true);
        var live = AfterRestart();
        Assert.Equal((2, 2, 2), (live.tables.Count, live.prices.Count, live.helpers.Count));

        ConfigTools.ApplyPatch("""{"kitchen":{"cooks":1}}""", permanent: true);
        // No restart in between: the added elements have to be taken out of the very lists that
        // the live object holds.
        Assert.Equal([4], live.tables);
        Assert.Equal(["soup"], live.prices.Keys);
        Assert.Equal("Bo", Assert.Single(live.helpers).name);
    }

    [Fact]
    public void A_patch_reaches_one_element_of_a_list_that_the_build_leaves_to_its_default()
    {
        var live = Kitchen;
        ConfigTools.ApplyPatch("""{"kitchen":{"tables":{"1":9}}}""", permanent: true);
        // The shipped text has no tables, so element 0 can only come from the initial [4, 6] of
        // the class, live as well as after a restart.
        Assert.Equal([4, 9], live.tables);
        Assert.Equal([4, 9], AfterRestart().tables);
    }

    [Fact]
    public void After_any_row_of_patches_all_is_as_a_new_start_finds_it()
    {
        // The fixed seed gives the same row of patches in each run, so a failure can be repeated.
        var random = new Random(1);
        for (int i = 0; i < 100; i++)
        {
            ConfigTools.ApplyPatch(RandomPatch(3), permanent: true);
            // ToArray reads the values at once; without it the query would walk the tree only at
            // the comparison, after the reset.
            var live = Values(ConfigTools.LoadConfig()).Order().ToArray();
            ConfigTools.ResetConfigCache();
            Assert.Equal(Values(ConfigTools.LoadConfig()).Order(), live);
        }

        // Builds nested patches, down to the given depth, from a few keys so that they often
        // collide. Each entry is kept with a chance of 2 in 5, and a tree is null once in nine
        // times, which tries out the removal of whole parts.
        string RandomPatch(int depth)
        {
            var leaves = new[] { "cooks", "dish", "size" }.Select(key => $"\"{key}\":{random.Next(10)}");
            var trees = depth == 0 ? [] : new[] { "kitchen", "garden" }.Select(key => $"\"{key}\":{(random.Next(9) == 0 ? "null" : RandomPatch(depth - 1))}");
            return $"{{{string.Join(',', leaves.Concat(trees).Where(_ => random.Next(5) < 2))}}}";
        }

        // Flattens a tree into lines of path and value, plus one line for each subtree so that an
        // empty one counts too. Leaves that say "null" are left out, which makes them equal to
        // missing ones. Callers sort the lines, as the order of the keys does not matter.
        static IEnumerable<string> Values(PropertyTree tree, string path = "") =>
            tree.Properties.Where(leaf => leaf.Value.Value != "null").Select(leaf => $"{path}{leaf.Key} {leaf.Value.Value}")
                .Concat(tree.PropertyTrees.SelectMany(child => Values(child.Value, $"{path}{child.Key}/").Append(path + child.Key)));
    }

    [Fact]
    public void A_part_that_only_patches_knew_is_gone_after_any_number_of_them()
    {
        ConfigTools.ApplyPatch("""{"garden":{"trees":{"apple":1}}}""", permanent: true);
        // The shipped text has no garden, so this patch must be undone against that text and not
        // against the garden of the patch before it; otherwise an apple would be left over.
        ConfigTools.ApplyPatch("""{"garden":{"trees":{"apple":2,"pear":1}}}""", permanent: true);
        Assert.Equal("2", ConfigTools.LoadConfig().GetProperty("garden/trees/apple")!.Value);
        ConfigTools.ApplyPatch("""{"kitchen":{"cooks":1}}""", permanent: true);
        Assert.Null(ConfigTools.LoadConfig().GetPropertyTree("garden"));
    }

    [Fact]
    public void A_temporary_patch_ends_with_the_process()
    {
        ConfigTools.ApplyPatch("""{"kitchen":{"cooks":9}}""", permanent: true);
        ConfigTools.ApplyPatch("""{"kitchen":{"dish":"cake"}}""", permanent: false);
        // A temporary patch also takes the permanent one back first, hence 5 and not 9. The stored
        // files stay as they were, so the restart brings the permanent patch back and the cake is
        // gone.
        Assert.Equal((5, "cake"), (Kitchen.cooks, Kitchen.dish));
        Assert.Equal((9, "bread"), (AfterRestart().cooks, Kitchen.dish));
    }

    [Fact]
    public void The_same_patch_again_changes_nothing()
    {
        ConfigTools.ApplyPatch("""{"kitchen":{"cooks":9}}""", permanent: true);
        ConfigTools.ApplyPatch("""{"kitchen":{"cooks":9}}""", permanent: true);
        Assert.Contains("Info: New patch is identical to currently applied one", lines);
    }

    [Fact]
    public void Another_version_of_the_game_drops_the_patch()
    {
        ConfigTools.ApplyPatch("""{"kitchen":{"cooks":9}}""", permanent: true);
        // Other text means another hash, and that marks the stored patch as made for another
        // configuration.
        Ship("""{"kitchen":{"cooks":6}}""");
        Assert.Equal(6, AfterRestart().cooks);
        Assert.False(File.Exists(PatchFile) || File.Exists(CounterPatchFile));
        Assert.Equal("", Prefs.GetString(ConfigTools.LastPatchIdKey) + Prefs.GetString(ConfigTools.PatchedConfigHashKey));
    }

    [Fact]
    public void A_damaged_patch_is_told_once_and_dropped()
    {
        ConfigTools.ApplyPatch("""{"kitchen":{"cooks":9}}""", permanent: true);
        File.WriteAllText(PatchFile, """{"kitchen":{"coo""");
        Assert.Equal(5, AfterRestart().cooks);
        Assert.Equal(5, AfterRestart().cooks);
        // Two restarts but a single error: the first drops the damaged patch, so the second no
        // longer meets it.
        Assert.Equal("Corrupted config file. Check config.json.", Assert.Single(errors));
        errors.Clear();
    }

    [Fact]
    public void Without_its_counter_patch_a_patch_stays_and_refuses_others()
    {
        ConfigTools.ApplyPatch("""{"kitchen":{"cooks":9}}""", permanent: true);
        File.Delete(CounterPatchFile);
        // Without the counter-patch the way back to the shipped values is unknown, so the new
        // patch is refused and the 9 stays.
        ConfigTools.ApplyPatch("""{"kitchen":{"cooks":1}}""", permanent: true);
        Assert.Equal(9, Kitchen.cooks);
        ExpectError("Can't load last patch's counter-patch.");
    }

    /// <summary>
    /// The second case would pass with a lenient reader, but a key given twice counts as malformed
    /// too.
    /// </summary>
    [Theory]
    [InlineData("{kitchen")]
    [InlineData("""{"kitchen":{"cooks":1},"kitchen":{"cooks":2}}""")]
    public void A_malformed_patch_changes_nothing(string patch)
    {
        ConfigTools.ApplyPatch(patch, permanent: true);
        Assert.Equal(5, Kitchen.cooks);
        Assert.False(File.Exists(PatchFile));
        ExpectError("Unable to apply patch. Invalid json format.");
    }

    [Fact]
    public void A_patch_that_cannot_be_stored_still_holds_until_the_end()
    {
        Directory.CreateDirectory(CounterPatchFile);   // in the file's way
        ConfigTools.ApplyPatch("""{"kitchen":{"cooks":9}}""", permanent: true);
        Assert.Equal(9, Kitchen.cooks);
        // The value held only in memory; a patch file without its counter-patch must not take
        // effect at the next start.
        Assert.Equal(5, AfterRestart().cooks);
        ExpectError("Could not save patch on the disk because of I/O Exception");
    }
}
