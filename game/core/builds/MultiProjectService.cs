using Talvori;
using Talvori.Config;

namespace MultiProject;

/// <summary>Says in the log that the sibling games' shared code is there.</summary>
public sealed class MultiProjectService : CoreService
{
    protected override void Initialize() => Log.Info("MultiProjectService is initialized.");
    protected override void Deinitialize() => Log.Info("MultiProjectService is deinitialized.");
}

/// <summary>Base of configuration sections that a build can switch off.</summary>
public class GameConfigNode : ConfigNode
{
    public bool EnableByDefault = true;

    public override string Key => throw new NotImplementedException();
}

/// <summary>Colours a line for logs that show rich text.</summary>
public static class ColorLog
{
    public static string RedMessage(string message) => Wrap("red", message);
    public static string OrangeMessage(string message) => Wrap("orange", message);
    public static string YellowMessage(string message) => Wrap("yellow", message);
    public static string GreenMessage(string message) => Wrap("#47FF00", message);
    public static string BlueMessage(string message) => Wrap("blue", message);

    static string Wrap(string colour, string message) => $"<color={colour}>{message}</color>";
}

// For authoring tools, on the fields of configuration: how they group, show and name them.

[AttributeUsage(AttributeTargets.Field)]
public sealed class FoldableAttributeStart(string name, bool isFoldedOut = false) : Attribute
{
    public string Name => name;
    public bool IsFoldedOut => isFoldedOut;
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class FoldableAttributeEnd : Attribute;

/// <summary>Shown only while another field has that value.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class VisiblePropertyAttribute(string isVisibleInInspector, bool showWithValue = true) : Attribute
{
    public string IsVisibleInInspector => isVisibleInInspector;
    public bool ShowWithValue => showWithValue;
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class DisablePropertyAttribute : Attribute;

[AttributeUsage(AttributeTargets.Field)]
public sealed class LabelPropertyAttribute(string name) : Attribute
{
    public string Name => name;
}
