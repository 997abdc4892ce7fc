using Hurtle.Desktop;
using Raylib_cs;

Window.Open();
while (!Raylib.WindowShouldClose())
{
    Raylib.SwapScreenBuffer();
    Raylib.PollInputEvents();
}
Window.Close();
