using Tumble.Input;

namespace Hurtle.Bench;

/// <summary>How far a car comes that is driven from the side, by upgrades: on each level, with engine and boost at the same one.</summary>
static class SideviewBench
{
    static readonly Dictionary<string, string> seen = [];
    static string lost = "";

    /// <summary>m/s below which a car that has hit something goes at a walking pace.</summary>
    const float Walks = 6;

    /// <param name="args">Upgrade levels; those of the balance sheet if none are named.</param>
    public static void Run(string[] args)
    {
        int[] upgrades = args.Length > 0 ? Array.ConvertAll(args, int.Parse) : [0, 4, 8, 10, 12, 14, 16, 20, 25];
        BenchGame.Build = "Fenlow";
        BenchGame.Start();
        Report.Written += static (what, values) =>
        {
            if (what == "PartLost")
                lost += $" {values[0].Value}";
            foreach (var (name, value) in values)
                seen[$"{what}.{name}"] = value is float number ? number.ToString("0.#") : $"{value}";
        };
        foreach (int level in (int[])[0, 1, 2])
        {
            Console.WriteLine($"\nlevel {level + 1}  lip m/s  boosted  lands at  turned  ends at  mast  stars  seconds, walks");
            foreach (int upgrade in upgrades)
                Console.WriteLine($"{upgrade,7}  " + Play(level, upgrade));
        }
    }

    static string Play(int level, int upgrade)
    {
        Prefs.DeleteAll();
        Prefs.SetInt("currentSelectedLevelPrefsID", level + 1);
        for (int id = 1; id <= 3; id++)
            foreach (string key in (string[])["engineUpgradeIndex", "boostUpgradeIndex"])
                Prefs.SetInt($"{key}{id}", upgrade);
        Prefs.SetInt("attemptsCounter", 5);
        Dice.Seed(1);
        Controls.SetPointer(false);
        seen.Clear();
        lost = "";
        Scenes.Load("Main");
        var player = new AutoPlayer();
        int frames = 0, slow = 0;
        for (int i = 0; i < 90 * 60 && player.Runs == 0; i++)
        {
            player.BeforeFrame();
            Loop.RunFrame();
            if (GameManager.inGameplay)
                frames++;
            if (GameManager.inGameplay && seen.ContainsKey("FirstHit.distance") && Played.Current!.Velocity.Length() < Walks)
                slow++;
        }
        string Value(string key) => seen.GetValueOrDefault(key, "-");
        return $"{Value("Jump.speed"),7}  {Value("BoostEnd.speed"),7}  {Value("FirstHit.distance"),8}  {Value("FirstHit.turn"),6}  {Value("RunEnd.distance"),7}  "
            + $"{Value("Mast.height"),4}  {Value("Stars.count"),5}  {frames / 60,3} {slow / 60f,4:0.0}  {Value("RunEnd.how")}{lost}";
    }
}
