using Raylib_cs;
using Tumble.Input;
using static Hurtle.Bench.AtWindow;

namespace Hurtle.Bench;

/// <summary>
/// Lets the mouse go outside the window, five times in a run: the game must hear of it, or the boost burns on. Needs a screen with a window manager:
/// xvfb-run -s "-screen 0 1920x1200x24" sh -c 'openbox &amp; dotnet run -c Release --project bench letgo'
/// </summary>
static class LetGoBench
{
    const int Times = 5;

    public static void Run(string[] args)
    {
        int heard = 0;
        AtWindow.Run(() =>
        {
            while (!See(static () => GameManager.Instance is { CanStartGameplay: true }))
                Wait(0.5);
            Wait(2);
            var corner = See(static () => Raylib.GetWindowPosition());
            for (int i = 0; i < Times; i++)
            {
                Move(400, 500);
                Send("mousedown", "1");
                Wait(1);   // by now the arrow has gone
                bool wasHeld = See(static () => Controls.PointerHeld);
                Move(-100, 300);
                Send("mouseup", "1");
                Wait(0.5);
                heard += wasHeld && !See(static () => Controls.PointerHeld) ? 1 : 0;
            }

            void Move(int x, int y) => Send("mousemove", $"{(int)corner.X + x}", $"{(int)corner.Y + y}");
        }, "--size", "540x960");
        Console.WriteLine($"{heard} of {Times} releases outside the window were heard (wanted: all) {(heard == Times ? "ok" : "FAILED")}");
    }
}
