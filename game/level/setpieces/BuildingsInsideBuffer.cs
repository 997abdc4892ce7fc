namespace Hurtle.Levels;

/// <summary>The insides of the buildings of a level. They wait, switched off, for the floors into which the vehicle bursts.</summary>
public sealed class BuildingsInsideBuffer : SceneSingleton<BuildingsInsideBuffer>
{
    /// <summary>The insides of one kind, each of which is used once.</summary>
    public sealed class InsideBuffer
    {
        public Transform[] insideTemplateTrans = [];
        int bufferIndex;

        public Transform? GetTemplateTransform() => bufferIndex < insideTemplateTrans.Length ? insideTemplateTrans[bufferIndex++] : null;
    }

    /// <summary>The insides, in the order of <see cref="BuildingType"/>.</summary>
    public InsideBuffer[] insidesBuffer = [];

    /// <summary>The next one; null once all are used.</summary>
    public Transform? GetInside(BuildingType type) => (uint)type < (uint)insidesBuffer.Length ? insidesBuffer[(int)type].GetTemplateTransform() : null;
}
