namespace Hurtle.Bench;

/// <summary>Holds all the time, and takes whatever menus offer.</summary>
public sealed class TakesAll : PlayStyle
{
    public override int Patience => 2;
}
