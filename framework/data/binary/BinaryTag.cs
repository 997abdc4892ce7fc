namespace Talvori.Serialization;

/// <summary>What follows in the binary form. Players' data holds these numbers: new kinds go to the end, and none ever changes.</summary>
enum BinaryTag : byte
{
    Null = 0,
    False = 1,
    True = 2,
    Byte = 3,
    SByte = 4,
    Int16 = 5,
    UInt16 = 6,
    Int32 = 7,
    UInt32 = 8,
    Int64 = 9,
    UInt64 = 10,
    Single = 11,
    Double = 12,
    Decimal = 13,
    Char = 14,
    Text = 15,
    Date = 16,
    Span = 17,

    /// <summary>A count, then the elements.</summary>
    List = 18,

    /// <summary>A count, then keys and values in turn.</summary>
    Map = 19,

    /// <summary>The type's name, a count, then the names and values of its fields.</summary>
    Object = 20,
}
