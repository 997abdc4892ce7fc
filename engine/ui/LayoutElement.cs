using Tumble.Objects;

namespace Tumble.UI;

/// <summary>What its object wants of the layout group that it is in.</summary>
public sealed class LayoutElement : Component
{
    /// <summary>In canvas units; below 0: as large as its texts need, else as its rectangle is.</summary>
    public float width = -1, height = -1;

    /// <summary>How much of the room that is left over along the group this gets, as a share; 0: none.</summary>
    public float share;

    /// <summary>The group doesn't see it: for badges and rings.</summary>
    public bool isOutside;
}
