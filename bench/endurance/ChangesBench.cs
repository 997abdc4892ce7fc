using Tumble.Input;

namespace Hurtle.Bench;

/// <summary>
/// What a player has after a change at the menu must be what he has after the next load: a road roller once flattened nothing on a level that he had
/// just chosen. Lists where the two differ: by level with each vehicle, by vehicle, by career. Looks and glides may; a part that is missing may not.
/// </summary>
static class ChangesBench
{
    /// <summary>Frames after which a loaded menu is looked at. What differs between those does so by chance.</summary>
    static readonly int[] looks = [130, 97, 171, 113, 131, 157];

    public static void Run(string[] args)
    {
        BenchGame.Start();
        Prefs.SetInt("_GAME_START_LOGO_ENABLED", 0);
        Prefs.SetInt("attemptsCounter", 9);   // nobody is taught any more
        Prefs.SetInt("attemptsEndCounter", 9);
        Load(1);
        int levels = LevelSelectController.Instance?.levelParameters.Count ?? 0, vehicles = NewCarCounterManager.Instance?.CarParameters.Count ?? 1;
        for (int vehicle = 0; vehicle < vehicles; vehicle++)
        {
            if (vehicles > 1)
                Compare($"vehicle {vehicle}", () => Choose((vehicle + 1) % vehicles), () => Choose(vehicle));
            for (int level = 0; level < levels && levels > 1; level++)
                Compare($"vehicle {vehicle} on level {level}", () => LevelSelectController.Instance!.SetCurrentLevel((level + 1) % levels), () => LevelSelectController.Instance!.ButtonLevel(level));
        }
        if (Find.First<ExtremeModeController>() is not null)
            foreach (bool hard in new[] { true, false })
                Compare(hard ? "the harder career" : "the usual career", () => ExtremeModeController.IsExtreme = !hard, static () => ExtremeModeController.Instance!.SwitchMode());
    }

    static void Choose(int vehicle) => NewCarCounterManager.Instance!.ChangeCar(vehicle);

    static void Compare(string what, Action before, Action change)
    {
        before();
        Load(looks[0]);
        change();
        Wait(1);
        WaitForMenu();
        Wait(looks[0]);
        var changed = WorldState.Take();
        var loads = looks.Select(static frames => Load(frames)).ToList();
        var byChance = loads.Skip(1).SelectMany(again => WorldState.Differences(loads[0], again)).ToHashSet();
        foreach (string key in WorldState.Differences(loads[0], changed).Where(key => !byChance.Contains(key)))
            Console.WriteLine($"{what}: {key} is {changed.GetValueOrDefault(key, "not there")}, after a load {loads[0].GetValueOrDefault(key, "not there")}");
    }

    static Dictionary<string, string> Load(int frames)
    {
        Controls.SetPointer(false);
        Scenes.Load("Main");
        Wait(1);
        WaitForMenu();
        Wait(frames);
        return WorldState.Take();
    }

    static void WaitForMenu()
    {
        for (int last = Clock.Frame + 900; GameManager.Instance is not { CanStartGameplay: true }; Wait(1))
            if (Clock.Frame > last)
                throw new TimeoutException($"No run could begin on {BoardManager.Instance?.CurrentBoard}");
    }

    static void Wait(int frames)
    {
        for (int i = 0; i < frames; i++)
            Loop.RunFrame(withPicture: false);
    }
}
