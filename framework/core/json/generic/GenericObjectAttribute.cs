namespace Talvori;

/// <summary>The field's value lies in the generic data of the section that holds it: its type is open, or editors couldn't store it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class GenericObjectAttribute : Attribute;
