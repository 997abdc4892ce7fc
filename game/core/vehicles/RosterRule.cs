/*
 * Lists the roster's faults: first what the text check finds for the display name keys, then a
 * message for each car without a template file.
 */
using Talvori.Localization;
using Tumble.Content;

namespace Hurtle;

/// <summary>Every vehicle of the roster has a template and a name.</summary>
sealed class VehiclesCanBeDriven : IContentRule
{
    readonly KnownTexts texts = new();

    public IEnumerable<string> Ask(SceneObject o)
    {
        // Without a manager the roster is empty, so no template is missed.
        var cars = o.Get<NewCarCounterManager>()?.carParameters ?? [];
        return texts.Missing(cars.Select(static car => car.displayNameKey)).Concat(
            from car in cars
            where ContentFiles.Find($"templates/Cars/{car.name}.json") is null
            select $"the roster names the vehicle \"{car.name}\", which has no template in Cars/");
    }
}
