namespace Hurtle.Modes.Sideview;

public sealed partial class CameraMove2D
{
    void ShowSling(State state) { }
    bool LookAtSling() => true;
}
