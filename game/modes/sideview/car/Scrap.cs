namespace Hurtle.Modes.Sideview;

/// <summary>A part that has come off a 2D car: it whirls through the air, hops once or twice, and lies there. Nothing runs into it.</summary>
sealed class Scrap : Component
{
    const float Gravity = 20, Bounce = 0.4f, Grip = 0.5f, Still = 1.5f, Thick = 0.06f;

    Vector3 velocity, axis;
    float spin, ground;

    internal void Fly(Vector3 with)
    {
        velocity = with;
        axis = Vectors.Unit(new Vector3(Dice.Looks.Real(-1, 1), Dice.Looks.Real(-0.3f, 0.3f), Dice.Looks.Real(-1, 1)));
        spin = Dice.Looks.Real(6, 12);
        ground = RoofFalls.GroundAt(Transform.Position.X + velocity.X / 2, Transform.Position.Y) + Thick;
    }

    protected override void OnFrame()
    {
        velocity.Y -= Gravity * Clock.Delta;
        var place = Transform.Position + velocity * Clock.Delta;
        if (place.Y < ground)
        {
            place.Y = ground;
            velocity = new Vector3(velocity.X * Grip, -velocity.Y * Bounce, velocity.Z * Grip);
            spin *= Grip;
            Enabled = velocity.Y > Still;
        }
        Transform.Place(place, Quaternion.CreateFromAxisAngle(axis, spin * Clock.Delta) * Transform.Rotation);
    }
}
