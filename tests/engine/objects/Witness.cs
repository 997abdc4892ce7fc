/*
 * Sends each callback through Note into the witness's own list and, with the object's name, into a
 * static one. The static list outlives a test, so it has to be cleared before it is compared.
 */
using Tumble.Objects;

namespace Tumble.Tests;

/// <summary>Writes down every callback, as "name: callback".</summary>
class Witness : Component
{
    [NotStored] public List<string> diary = [];
    public static List<string> Diary = [];

    void Note(string what)
    {
        diary.Add(what);
        Diary.Add($"{Name}: {what}");
    }

    protected internal override void OnCreated() => Note("created");
    protected internal override void OnEnabled() => Note("enabled");
    protected internal override void OnFirstFrame() => Note("first frame");
    protected internal override void OnDisabled() => Note("disabled");
    protected internal override void OnDestroyed() => Note("destroyed");
}
