namespace Hurtle.Modes.Sideview;

/// <summary>What a shot is about, so that one sees it behind whom it threw out.</summary>
public sealed partial class SlingshotController
{
    /// <summary>The parked car that was wrecked last in this shot, or the next one that is whole; null until something is hit.</summary>
    internal Transform? Target { get; private set; }

    internal void NoteWreck(Transform car) => Target = car;

    internal void NoteFirstHit(Vector3 place)
    {
        if (!Alive(Target))
            Target = Find.All<SceneCar2D>().Where(static car => !car.IsDestroyed).MinBy(car => Vector3.Distance(car.Transform.Position, place))?.Transform;
    }
}
