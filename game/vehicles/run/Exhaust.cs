namespace Hurtle.Vehicles;

/// <summary>The smoke of the engine, which the boost shows through too.</summary>
sealed class Exhaust
{
    static readonly Colour boostParticlesColor = new(0.5f, 0.5f, 0.5f);

    readonly RearWheelDrive car;
    readonly Colour exhoustParticlesColor = Colour.White;

    public Exhaust(RearWheelDrive car)
    {
        this.car = car;
        if (car.exhoustParticles.Length > 0)
            exhoustParticlesColor = car.exhoustParticles[0].StartColour;
        foreach (var system in car.exhoustParticles)
            system.StartColour = exhoustParticlesColor;   // a single colour of its own, which can be changed in each frame
        foreach (var flame in car.boostParticles)
            flame.IsEmitting = false;
        foreach (var flame in car.boostParticlesOnVehicle)
            flame.IsEmitting = false;
        SetExhoustParticles(0);
    }

    /// <param name="fill">0 to 1; at half throttle the smoke is thickest.</param>
    public void SetExhoustParticles(float fill)
    {
        if (car.hasReseted)
            fill = 0;
        Show(exhoustParticlesColor.WithAlpha(fill < 0.5f ? 2 * fill : 2 - 2 * fill), (int)Math.Clamp(fill * 25, 4, 25));
    }

    public void SetBoostParticles(float fill) => Show(boostParticlesColor, (int)Math.Clamp(fill * 50, 10, 50));

    void Show(Colour colour, int rate)
    {
        foreach (var system in car.exhoustParticles)
        {
            system.startColours.stops[0].Colour = colour;
            system.rate = rate;
        }
    }
}
