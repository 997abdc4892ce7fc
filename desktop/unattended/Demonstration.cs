namespace Hurtle.Desktop.Unattended;

/// <summary>What a machine without a screen shows of the game: one run, and a picture of each of its moments.</summary>
static class Demonstration
{
    /// <summary>Seconds after the first of the events, and the picture's name. Some games fly at once, and not all tell of a crash in the same way.</summary>
    static readonly (string[] Events, float Seconds, string Picture)[] moments =
    [
        (["Board"], 2, "menu"),
        (["OnGameplayStart"], 3, "run"),
        (["OnCarJumpEvent", "Jump"], 1.2f, "flight"),
        (["OnFirstCollisionEvent", "FirstHit", "BoneInjured"], 0.25f, "crash"),
        (["OnGameplayStop"], 3.4f, "result"),
    ];

    /// <summary>Leaves the menu time to be seen.</summary>
    public const float PlaysFrom = 4;

    public const string End = "OnGameplayStop";
    public const float EndsAfter = 3.5f;

    /// <summary>Each picture is taken once, and numbered as it comes.</summary>
    public static void Plan(string folder, Schedule schedule)
    {
        Directory.CreateDirectory(folder);
        int taken = 0;
        foreach (var (events, seconds, picture) in moments)
        {
            bool isTaken = false;
            foreach (string name in events)
                schedule.On(name, seconds, () =>
                {
                    if (!isTaken)
                        Window.SavePicture(Path.Combine(folder, $"{++taken}-{picture}.png"));
                    isTaken = true;
                });
        }
    }
}
