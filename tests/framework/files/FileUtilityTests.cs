/*
 * Runs FileUtility against real folders of the test: one for the game's own data, which can be
 * written, and one for shipped content, which can be read alone. Refused operations log an error
 * instead of throwing, so the tests check the message and then that the files are as they were.
 * The last test looks up the platform from a file among the shipped content.
 */
using Talvori.Utility;
using Tumble.Storage;

namespace Talvori.Tests.Files;

public class FileUtilityTests : FrameworkTest
{
    const TargetDirectory Own = TargetDirectory.PersistentDataPath, Shipped = TargetDirectory.StreamingAssets;

    [Fact]
    public void Files_are_written_into_folders_that_did_not_exist_and_are_read_back()
    {
        FileUtility.WriteTextFile("a/b/text", "Grüße", Own);
        Assert.Equal("Grüße", FileUtility.ReadTextFile("a/b/text", Own));
        Assert.Null(FileUtility.ReadBinaryFile("a/b/other", Own));
        Assert.False(FileUtility.FileExists("", TargetDirectory.Global));

        // An empty file is enough to occupy the target. The refused move must leave its source in
        // place, because the second move takes the same file on to c/text.
        FileUtility.WriteTextFile("a/taken", "", Own);
        FileUtility.MoveFile("a/b/text", "a/taken", Own);
        ExpectError("Cannot move file to the occupied path.");
        FileUtility.MoveFile("a/b/text", "c/text", Own);
        Assert.True(FileUtility.FileExists("c/text", Own) && !FileUtility.FileExists("a/b/text", Own));
        FileUtility.DeleteDirectory("a", Own);
        Assert.False(FileUtility.DirectoryExists("a", Own));
    }

    [Fact]
    public void What_is_shipped_can_only_be_read()
    {
        // Shipped paths are looked up below common, so the file written here is read as plain
        // "full".
        Directory.CreateDirectory(Path.Combine(Folders.Content, "common"));
        File.WriteAllText(Path.Combine(Folders.Content, "common/full"), "text");
        File.WriteAllText(Path.Combine(Folders.Content, "common/empty"), "");
        Assert.Equal("text", FileUtility.ReadTextFile("full", Shipped));
        // An empty shipped file reads as null, just like a missing one elsewhere.
        Assert.Null(FileUtility.ReadTextFile("empty", Shipped));
        FileUtility.WriteTextFile("full", "other", Shipped);
        ExpectError("You can't write to Streaming assets in runtime!");
        FileUtility.DeleteFile("full", Shipped);
        ExpectError("You can't modify Streaming Assets in runtime!");
        Assert.Equal("text", FileUtility.ReadTextFile("full", Shipped));
    }

    [Fact]
    public void A_write_in_the_background_calls_back_even_if_it_fails()
    {
        // Three writes, three signals: one fails because a folder has its name, one succeeds and
        // one goes to the shipped files. If a callback stayed away, the wait would end after 20
        // seconds and fail the test.
        using var called = new CountdownEvent(3);
        Directory.CreateDirectory(Path.Combine(Folders.Data, "folder"));
        FileUtility.WriteTextFileAsync("folder", "text", Own, () => called.Signal());
        FileUtility.WriteTextFileAsync("file", "text", Own, () => called.Signal());
        FileUtility.WriteTextFileAsync("file", "text", Shipped, () => called.Signal());
        Assert.True(called.Wait(TimeSpan.FromSeconds(20)));
        Assert.Equal("text", FileUtility.ReadTextFile("file", Own));
        ExpectError("Could not write \"folder\"");
    }

    [Theory]
    [InlineData("/data/clip.wav", "file:///data/clip.wav")]
    [InlineData("https://example.com/clip.wav", "https://example.com/clip.wav")]
    public void A_path_becomes_an_address_once(string path, string address) => Assert.Equal(address, FileUtility.FixPathFileProtocol(path));

    [Fact]
    public void The_platform_is_looked_for_until_it_is_found()
    {
        Platform.ReloadCurrentPlatformFile();
        // The missing result must not be remembered: once the file exists, the next question finds
        // it without another reload. The line break behind the number does no harm.
        Assert.Equal(Platform.MissingPlatformFile, Platform.Current);
        string file = Path.Combine(Folders.Content, "common/Core/BuildDefines/platformInfo.txt");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, "9\n");
        Assert.Equal("Linux", Platform.CurrentPlatformName);
    }
}
