namespace Tumble.Physics;

/// <summary>The plain wheel: whoever drives the vehicle says what motor, brake and steering do to each.</summary>
public sealed class WheelCollider : WheelBase;
