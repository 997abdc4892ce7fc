using Tumble.Content;

namespace Hurtle;

/// <summary>Every vehicle of the roster has a template.</summary>
sealed class VehiclesCanBeDriven : IContentRule
{
    public IEnumerable<string> Ask(SceneObject o) =>
        from car in o.Get<NewCarCounterManager>()?.carParameters ?? []
        where ContentFiles.Find($"templates/Cars/{car.name}.json") is null
        select $"the roster names the vehicle \"{car.name}\", which has no template in Cars/";
}
