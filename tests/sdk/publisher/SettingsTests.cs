/*
 * Checks how settings are read and which one wins. Most SDK tests write the files they need under
 * Folders.Content, start the SDK and then ask POMKIT for values or for initializationComplete. The
 * property list and country code tests call their parsers directly. Remote values and broken files
 * have to be in place before the start, which reads them.
 */
using Quillfen.HyperCasual;
using System.Text;
using Tumble.Storage;

namespace Talvori.Tests.Sdk.Publisher;

public class SettingsTests : PublisherTest
{
    [Fact]
    public void Remote_values_lie_over_those_of_the_build_unless_they_are_empty()
    {
        File.WriteAllText(Path.Combine(Folders.Content, "common/RemoteConfig.json"), """{ "CORE_CONFIG_DIFF": "", "both": "far", "empty": "" }""");
        Assert.Throws<InvalidOperationException>(POMKIT.GetAppId);   // too early to know
        StartSdk(("appId", "hurtle.test"), ("both", "near"), ("empty", "near"), ("local", "near"));

        // "both" is in both places and the remote "far" wins; "empty" is blank remotely, so the
        // build's "near" shows through. An unknown key gives an empty string, not null.
        Assert.Equal(["far", "near", "near", "", "hurtle.test"],
            [POMKIT.GetParameter("both"), POMKIT.GetParameter("empty"), POMKIT.GetParameter("local"), POMKIT.GetParameter("none"), POMKIT.GetAppId()]);
    }

    [Fact]
    public void The_first_start_waits_for_a_link_that_the_player_may_have_come_by_and_later_ones_do_not()
    {
        StartSdk(("wait_for_deeplink", "TRUE"), ("deepling_wait_time", "2"));
        // 1.8 s is short of the 2 s wait, and 0.4 s more makes 2.2 s, just past it.
        Seconds(1.8f);
        Assert.False(POMKIT.initializationComplete);
        Seconds(0.4f);
        Assert.True(POMKIT.initializationComplete);

        POMKIT.Reset();   // as in the next process
        POMKIT.StartPOMKIT();
        // Three frames are far less than the 2 s wait, so finishing here proves that the wait was
        // skipped, although the settings still ask for it.
        Frames(3);
        Assert.True(POMKIT.initializationComplete);
    }

    [Fact]
    public void Ads_that_wait_for_remote_values_come_too_if_those_can_not_be_had()
    {
        File.Delete(Path.Combine(Folders.Content, "common/RemoteConfig.json"));
        StartSdk(("initialize_after_remote_config", "TRUE"));
        ExpectError("Downloading Firebase Remote Config failed.");
        Assert.True(POMKIT.initializationComplete);
    }

    [Fact]
    public void Property_lists_are_read_in_both_their_forms()
    {
        var xml = PropertyList.Read(Encoding.UTF8.GetBytes("""
            <?xml version="1.0"?><!DOCTYPE plist PUBLIC "x" "http://x.invalid/x.dtd">
            <plist><dict><key>a</key><string>1 &lt; 2</string><key>flag</key><true/><key>n</key><integer>7</integer></dict></plist>
            """))!;
        Assert.Equal(("1 < 2", "True", "7"), (xml["a"], xml["flag"], xml["n"]));

        // A dictionary of two: "a" = "bc", "n" = 258. Then the places of all values, their size, their count, the first, the table's own place.
        byte[] values = [.. "bplist00"u8, 0xD2, 1, 2, 3, 4, 0x51, (byte)'a', 0x51, (byte)'n', 0x52, (byte)'b', (byte)'c', 0x11, 1, 2];
        // The offsets count from the start of the file: the header takes 0 to 7, so the dictionary
        // is at 8 and its first key at 13. Changing the values means recounting these.
        byte[] file = [.. values, 8, 13, 15, 17, 20, 0, 0, 0, 0, 0, 0, 1, 1, .. Long(5), .. Long(0), .. Long(values.Length)];
        var binary = PropertyList.Read(file)!;
        Assert.Equal(("bc", "258"), (binary["a"], binary["n"]));

        static byte[] Long(int number) => [0, 0, 0, 0, 0, 0, 0, (byte)number];
    }

    [Fact]
    public void A_build_without_or_with_broken_settings_has_none()
    {
        File.WriteAllText(Folders.Ready(Path.Combine(Folders.Content, "common/Broken.plist")), "<plist><dict>");
        Assert.Null(PropertyList.Load("Missing"));
        Assert.Null(PropertyList.Load("Broken"));
        // The header is right, so the binary reader takes over, but the 255s cover the whole
        // 32-byte trailer. Read throws, whereas Load above turns a bad file into null.
        Assert.ThrowsAny<Exception>(() => PropertyList.Read([.. "bplist00"u8, .. Enumerable.Repeat((byte)255, 40)]));

        POMKIT.StartPOMKIT();
        Assert.Equal("", POMKIT.GetAppId());
    }

    /// <summary>
    /// SRB to RS shows that the code is looked up, not cut to two letters. Case does not matter,
    /// and a code without an entry, such as TJK, gives an empty string.
    /// </summary>
    [Theory]
    [InlineData("Deu", "DE")]
    [InlineData("SRB", "RS")]
    [InlineData("SCG", "CS")]
    [InlineData("TJK", "")]
    [InlineData("", "")]
    public void Countries_have_two_letters(string three, string two) => Assert.Equal(two, DeviceRegionMechanism.ConvertISO3ToISO2(three));
}
