using Tumble.Drawing;

namespace Hurtle;

/// <summary>Questions to the forms in which a thing is shown, for levels and for those who make them.</summary>
public static class LODGroupExt
{
    /// <summary>The group that shows the object in one of its forms; null for what is only below one.</summary>
    public static LevelOfDetail? GetParentLODGroupComponent(SceneObject o) => GetLODid(o) >= 0 ? o.InParents<LevelOfDetail>() : null;

    public static SceneObject? GetParentLODGroupSceneObject(SceneObject o) => GetParentLODGroupComponent(o)?.Object;

    /// <summary>The first form that lists what is seen of the object; -1 for none.</summary>
    public static int GetLODid(SceneObject o) =>
        o.InParents<LevelOfDetail>() is { } group && o.Get<Renderer>() is { } own ? group.levels.FindIndex(level => level.renderers.Contains(own)) : -1;

    /// <summary>The form that suits the camera, without one the camera that shows; the last form for what is smaller than all want.</summary>
    public static int GetVisibleLOD(LevelOfDetail group, Camera? camera = null)
    {
        if ((camera.OrNull() ?? Camera.Shown) is not { } seeing)
            return GetMaxLOD(group);
        float height = GetRelativeHeight(group, seeing);
        int level = group.levels.FindIndex(level => level.height <= height);
        return level >= 0 ? level : GetMaxLOD(group);
    }

    public static int GetMaxLOD(LevelOfDetail group) => group.levels.Count - 1;

    /// <summary>The part of the picture's height that it takes up.</summary>
    public static float GetRelativeHeight(LevelOfDetail group, Camera camera) => group.HeightIn(camera);

    /// <summary>The part of the picture's height that a thing of so many metres takes up, so far away.</summary>
    public static float DistanceToRelativeHeight(Camera camera, float distance, float size) => LevelOfDetail.HeightIn(camera, distance, size);

    public static float GetWorldSpaceSize(LevelOfDetail group) => group.size * GetWorldSpaceScale(group.Transform);

    public static float GetWorldSpaceScale(Transform transform)
    {
        var scale = Vector3.Abs(transform.Scale);
        return MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
    }
}
