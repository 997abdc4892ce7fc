namespace MultiProject;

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
