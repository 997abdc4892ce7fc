namespace Talvori.Assets;

/// <summary>The field names a resource of the configuration.</summary>
public sealed class AssetsResourceSelectorAttribute : SelectorAttribute
{
    public override IEnumerable<string> Elements =>
        Core.Config.GetDeserializedPropertyTree<AssetsConfigNode>(AssetsConfigNode.ConfigKey).resources.Select(resource => resource.identifier);
}

/// <summary>The field names a variant; which there are depends on the resource.</summary>
public sealed class AssetsResourceVariantSelectorAttribute : SelectorAttribute
{
    public override IEnumerable<string> Elements => [];
}
