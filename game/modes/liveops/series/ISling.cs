namespace Hurtle.Modes.LiveOps;

/// <summary>A sling with a queue of cars. The missions that are played with it say which car is next, and stop it once they are won.</summary>
public interface ISling
{
    /// <summary>The number of the car that is on the sling, from 0.</summary>
    int currentCarIndex { get; }
    int carsCount { get; }

    /// <summary>The band can't be pulled.</summary>
    bool blockInput { get; set; }
}

/// <summary>A car that a slingshot mission wants wrecked.</summary>
public interface IParkedCar
{
    /// <summary>Raised once, when it is a wreck.</summary>
    CallbackList OnCarDestroy { get; }
}
