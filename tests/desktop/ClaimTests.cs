/*
 * Checks that Claim.On gives a folder to one holder at a time: a second claim gets null and
 * isTaken, until disposing the first frees the folder.
 */
using Hurtle.Desktop;

namespace Hurtle.Tests.Desktop;

public sealed class ClaimTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("claim").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_players_folder_is_for_one_game_at_a_time()
    {
        using (Claim.On(folder, out bool isTaken))
        {
            Assert.False(isTaken);
            Assert.Null(Claim.On(folder, out isTaken));
            Assert.True(isTaken);
        }
        using var next = Claim.On(folder, out _);
        Assert.NotNull(next);
    }
}
