namespace Hurtle.Desktop.Unattended;

/// <summary>What a machine without a screen shows of the game: one run, and a picture of each of its moments.</summary>
static class Demonstration
{
    /// <summary>Seconds after the event, and the picture's name.</summary>
    static readonly (string Event, float Seconds, string Picture)[] moments =
    [
        ("Board", 2, "1-menu"),
        ("OnGameplayStart", 3, "2-slope"),
        ("OnCarJumpEvent", 1.2f, "3-flight"),
        ("OnFirstCollisionEvent", 0.25f, "4-crash"),
        ("OnGameplayStop", 2.5f, "5-result"),
    ];

    /// <summary>Leaves the menu time to be seen.</summary>
    public const float PlaysFrom = 4;

    public const string End = "OnGameplayStop";
    public const float EndsAfter = 2.6f;

    /// <summary>Each picture is taken once, at the first event of its name.</summary>
    public static void Plan(string folder, Schedule schedule)
    {
        Directory.CreateDirectory(folder);
        foreach (var (name, seconds, picture) in moments)
        {
            bool isTaken = false;
            schedule.On(name, seconds, () =>
            {
                if (!isTaken)
                    Window.SavePicture(Path.Combine(folder, picture + ".png"));
                isTaken = true;
            });
        }
    }
}
