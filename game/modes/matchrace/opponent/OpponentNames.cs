using Talvori.Metadata;
using Tumble.Content;
using Tumble.Drawing;

namespace Hurtle.Modes.MatchRace;

/// <summary>Who races against the player: a name and a flag, drawn once for each race. Knows the player's own flag too.</summary>
public sealed class OpponentNames : SceneSingleton<OpponentNames>
{
    /// <summary>Flags, and the lines of the names that go with them. The first group is the usual one.</summary>
    public sealed class FlagParams
    {
        public string name = "";

        /// <summary>The first and the last line of the names of this group.</summary>
        public int nameStartID, nameEndID;
        public List<Picture> flags = [];

        /// <summary>Some players of this group have names of the first group.</summary>
        public bool canOverrideNameByUSA;
    }

    /// <summary>A country's flag by its code.</summary>
    public sealed class FlagRegion
    {
        public string name = "", region = "";
        public Picture? flag;
    }

    const float OtherGroup = 0.25f, ForeignName = 0.25f;

    /// <summary>A text file: a name a line.</summary>
    public string namesFile = "";
    public List<FlagParams> flagParams = [];

    /// <summary>The flags; the first one stands for all countries that aren't listed.</summary>
    public List<FlagRegion> flagRegions = [];

    string[] names = [];
    PlayerParamsClass op = new();
    Picture? rf;

    public PlayerParamsClass opponentParams => op;
    public bool IsOpponentReady => op.IsReady;

    /// <summary>The flag of the player's country.</summary>
    public Picture? RegionFlag => rf ??= FindFlag(SystemLocaleProvider.RegionInfo.TwoLetterISORegionName);

    protected override void SetUp()
    {
        names = (Resources.Text(namesFile) ?? "").Split('\n');
        op = GenerateOpponentParams();
    }

    /// <summary>Empty without a network: then nobody could be there.</summary>
    public PlayerParamsClass GenerateOpponentParams()
    {
        if (!Device.Current.HasNetwork || flagParams.Count == 0)
            return new PlayerParamsClass();
        var group = flagParams.Count > 1 && Dice.Real() < OtherGroup ? flagParams[Dice.Whole(1, flagParams.Count)] : flagParams[0];
        var flag = Dice.Pick(group.flags);
        var named = group.canOverrideNameByUSA && Dice.Real() < ForeignName ? flagParams[0] : group;
        int line = Math.Min(Dice.Whole(named.nameStartID, named.nameEndID), names.Length - 1);
        return new PlayerParamsClass { flag = flag, nick = names[line].TrimEnd('\r') };
    }

    public Picture? FindFlag(string region) =>
        (flagRegions.Find(f => f.region.Equals(region, StringComparison.OrdinalIgnoreCase)) ?? flagRegions.FirstOrDefault())?.flag;
}
