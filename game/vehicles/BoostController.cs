namespace Hurtle.Vehicles;

/// <summary>Marks a template that has a boost. Nothing asks for it.</summary>
public sealed class BoostController : Component;
