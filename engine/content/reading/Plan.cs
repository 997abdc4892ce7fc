using System.Collections.Concurrent;
using System.Reflection;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;

namespace Tumble.Content.Reading;

/// <summary>A scene or template that was read and understood once, to be built as often as it is needed.</summary>
sealed class Plan
{
    static readonly ConcurrentDictionary<string, Plan> known = [];
    static readonly Lock reading = new();
    static int round;

    readonly Node top;
    readonly Node[] nodes;
    readonly int componentCount;
    readonly (string File, int Stamp)[] sources;
    readonly List<OutsidePath> outside;
    int checkedIn;

    static Plan() => Loop.WasReset += known.Clear;

    Plan(string file, Problems problems)
    {
        var plain = new PlainValues(problems);
        top = new Node(null) { IsScene = file.StartsWith("scenes/", StringComparison.Ordinal) };
        var composer = new Composer(problems, plain);
        composer.FillFrom(file, top);
        var references = new References(top, problems);
        var reader = new ValueReader(problems, plain, references);
        new Modeller(top, problems, reader, references).Work();
        nodes = [.. top.All()];
        for (int i = 0; i < nodes.Length; i++)
        {
            nodes[i].Number = i;
            foreach (var component in nodes[i].Components)
                component.Number = componentCount++;
        }
        foreach (var node in nodes)
            foreach (var component in node.Components)
                foreach (var (member, written) in component.Written)
                    if (reader.Read(written, member.Type) is { } value)
                        component.Values.Add((member, value));
        Faults = problems.Lines;
        outside = references.Outside;
        sources = [.. composer.Files.Select(f => (f, SourceFiles.Stamp(f)))];
    }

    /// <summary>A line for each thing that is wrong in the files. What is right is built all the same.</summary>
    public IReadOnlyList<string> Faults { get; }

    /// <summary>Whether its files are still as they were when it was read, also for another build.</summary>
    public bool IsUpToDate => Array.TrueForAll(sources, s => SourceFiles.Stamp(s.File) == s.Stamp);

    /// <summary>The nodes right below the top of a scene, or the one of a template.</summary>
    public IReadOnlyList<Node> Roots => top.IsScene ? top.Children : [top];

    /// <summary>Lets each plan see once more whether its files have changed: authors save and begin the next run.</summary>
    public static void LookForChanges() => round++;

    /// <summary>The plan of a file, or null if there is no such file. Its faults are logged when it is read. Any thread may ask.</summary>
    public static Plan? Get(string file)
    {
        if (FindKnown(file) is { } plan)
            return plan;
        lock (reading)
        {
            if (FindKnown(file) is { } justRead)
                return justRead;
            if (ContentFiles.Find(file) is null)
                return null;
            known[file] = plan = new Plan(file, new Problems()) { checkedIn = round };
        }
        foreach (string fault in plan.Faults)
            EngineLog.Error(fault);
        return plan;
    }

    static Plan? FindKnown(string file)
    {
        if (!known.TryGetValue(file, out var plan) || plan.checkedIn != round && !plan.IsUpToDate)
            return null;
        plan.checkedIn = round;
        return plan;
    }

    /// <summary>Reads a file for its faults alone, without those that were told already.</summary>
    public static Plan Check(string file, HashSet<string> told) => new(file, new Problems(told));

    /// <summary>A line for each path into another scene that leads to nothing in any of these.</summary>
    public IEnumerable<string> FindLoosePaths(IEnumerable<Plan> others, HashSet<string> told)
    {
        var problems = new Problems(told);
        foreach (var (written, target, fits) in outside)
            if (!others.Any(o => o.top.IsScene && o.top.Below(target.Path) is { } node && (node.IsIncomplete || fits(node.ComponentTypes))))
                problems.Add(written.Entry, written.Node, $"{written.Entry} leads to nothing in this or any other scene");
        return problems.Lines;
    }

    /// <summary>Makes all objects with their components and values. Life must be held back meanwhile (<see cref="Birth"/>).</summary>
    /// <param name="created">Gets a template's object before any value is set.</param>
    /// <param name="isAlone">For the check: other scenes aren't there.</param>
    public IReadOnlyList<SceneObject> Build(SceneObject? parent = null, Action<SceneObject>? created = null, bool isAlone = false)
    {
        var building = new Building(new SceneObject[nodes.Length], new Component[componentCount], isAlone);
        foreach (var root in Roots)
            Create(root, parent, building);
        if (!top.IsScene)
            created?.Invoke(building.Objects[0]);
        foreach (var node in nodes)
            foreach (var component in node.Components)
                SetValues(node, component, building);
        return [.. Roots.Select(r => building.Objects[r.Number])];
    }

    static void Create(Node node, SceneObject? parent, Building building)
    {
        bool isRect = node.Rect is not null || parent?.Transform is RectTransform || node.Components.Exists(c => c.Type == typeof(Canvas));
        var o = new SceneObject(node.Name, isRect ? new RectTransform() : null) { Tag = node.Tag, Layer = node.Layer };
        building.Objects[node.Number] = o;
        if (parent is not null)
            o.SetParent(parent, keepWorld: false);
        if (o.Transform is RectTransform rect)
            (node.Rect ?? new RectPlace()).Apply(rect, node.At);
        else
            o.Transform.LocalPosition = node.At;
        o.Transform.LocalRotation = Angles.ToTurn(node.Turn);
        o.Transform.LocalScale = node.Scale;
        o.SetActive(node.IsActive);
        foreach (var component in node.Components)
            building.Components[component.Number] = o.Add(component.Type);
        foreach (var child in node.Children)
            Create(child, o, building);
    }

    static void SetValues(Node node, NodeComponent planned, Building building)
    {
        var component = building.Components[planned.Number];
        foreach (var (member, value) in planned.Values)
            try
            {
                member.Set(component, value.For(building, value.AltersPresent ? member.Get(component) : null));
            }
            catch (Exception e)
            {
                var reason = e is TargetInvocationException { InnerException: { } inner } ? inner : e;
                string place = planned.Written.FindLast(w => w.Member == member) is { Value.Entry: { } entry } ? $"{entry.File}:{entry.Line}" : node.Path;
                EngineLog.Error($"{place}: {planned.Type.Name}.{member.Name} refuses its value: {reason.Message}");
            }
    }
}
