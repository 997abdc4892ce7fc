/*
 * Decides which components get which per-step callbacks, and makes the calls. Lifecycle adds a
 * component when it goes on; its type's overrides, found by reflection once and then cached,
 * choose the lists it joins. Running a list calls the matching method and drops those that are
 * off. Each list owns one bit of the component's listedIn, which keeps it from being listed twice.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Tumble.Objects;

[Flags]
enum Steps { None = 0, Physics = 1, Frame = 2, Late = 4 }

/// <summary>
/// The components that want each kind of step, in the order in which they came. Who switched off stays listed until the list is next
/// walked; who is back on by then keeps the old place.
/// </summary>
sealed class StepList(Steps kind)
{
    Component[] items = new Component[64];
    int count;

    public void Add(Component component)
    {
        if ((component.listedIn & kind) != 0)
            return;
        component.listedIn |= kind;
        if (count == items.Length)
            Array.Resize(ref items, count * 2);
        items[count++] = component;
    }

    public void Run()
    {
        // Components added by a callback land beyond this count, so their first step comes with
        // the next run.
        int known = count, kept = 0;
        for (int i = 0; i < known; i++)
        {
            var component = items[i];
            if (!component.isOn)
            {
                // Without clearing the bit, Add would refuse the component when it comes back on.
                component.listedIn &= ~kind;
                continue;
            }
            // Kept before the checks below: one still waiting for its first frame holds its place
            // unstepped.
            items[kept++] = component;
            if (component.IsGone || !component.hasHadFirstFrame)
                continue;
            try
            {
                if (kind == Steps.Frame)
                    component.OnFrame();
                else if (kind == Steps.Late)
                    component.OnLateFrame();
                else
                    component.OnStep();
            }
            catch (Exception e)
            {
                Guard.Blame(component, e);
            }
        }
        if (kept == known)
            return;
        // Those that joined while the list was walked move up.
        Array.Copy(items, known, items, kept, count - known);
        // With 5 known, 2 of them off and 1 joined, the newcomer moves from index 5 to 3, slots 4
        // and 5 are cleared, and count becomes 4.
        Array.Clear(items, kept + count - known, known - kept);
        count -= known - kept;
    }

    public void Clear()
    {
        Array.Clear(items, 0, count);
        count = 0;
    }
}

static class StepLists
{
    public static readonly StepList Physics = new(Steps.Physics), Frame = new(Steps.Frame), Late = new(Steps.Late);

    static readonly ConcurrentDictionary<Type, Steps> wanted = new();

    public static void Add(Component component)
    {
        var steps = wanted.GetOrAdd(component.GetType(), Wanted);
        if ((steps & Steps.Physics) != 0)
            Physics.Add(component);
        if ((steps & Steps.Frame) != 0)
            Frame.Add(component);
        if ((steps & Steps.Late) != 0)
            Late.Add(component);
    }

    static Steps Wanted(Type type) =>
        (Overrides(type, nameof(Component.OnStep)) ? Steps.Physics : 0)
        | (Overrides(type, nameof(Component.OnFrame)) ? Steps.Frame : 0)
        | (Overrides(type, nameof(Component.OnLateFrame)) ? Steps.Late : 0);

    /// <summary>
    /// An override inherited from a class between Component and the type counts too.
    /// </summary>
    static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes)!.DeclaringType != typeof(Component);

    internal static void Reset()
    {
        Physics.Clear();
        Frame.Clear();
        Late.Clear();
    }
}
