using Hurtle.Desktop.Gl;
using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>
/// Glass, then bodies that one sees through: first their depth alone, then their colour, so that of each only the nearest skin shows.
/// Last the bones in them. An X-ray goes through all that stands before it too.
/// </summary>
sealed unsafe class SeeThrough
{
    /// <summary>The part of the depth, next to the eye, that X-rays have for themselves: what is faded there cuts into them.</summary>
    const double XRayDepth = 0.003;

    readonly ThingPass things;
    readonly Shader depth = new("world/shaders/depth.glsl");
    readonly Uniform projection;

    public SeeThrough(ThingPass things)
    {
        this.things = things;
        projection = depth.Find("projection");
    }

    public void Draw(DrawList list, ThingShaders shaders, in View view)
    {
        for (int i = list.Groups.Length - 1; i >= 0; i--)   // the farthest first: the nearer ones lie over it
        {
            ref readonly var group = ref list.Groups[i];
            if (group.Mesh.OpaqueIndices == group.Mesh.Indices.Length)
                continue;
            shaders.UseForGlass(group.Shading);
            things.Draw(group, glass: true);
        }
        DrawBodies(list, Shading.Faded, shaders, view);
        GL.DepthRange(0, XRayDepth);
        DrawBodies(list, Shading.XRay, shaders, view);
        DrawBones(list, shaders);
        GL.DepthRange(0, 1);
    }

    void DrawBones(DrawList list, ThingShaders shaders)
    {
        GL.DepthMask(1);
        foreach (ref readonly var group in list.Groups)
        {
            if (group.Shading != Shading.Bone)
                continue;
            shaders.Use(Shading.Bone);
            things.Draw(group);
        }
        GL.DepthMask(0);
    }

    void DrawBodies(DrawList list, Shading shading, ThingShaders shaders, in View view)
    {
        bool hasAny = false;
        foreach (ref readonly var group in list.Groups)
        {
            if (group.Shading != shading)
                continue;
            if (!hasAny)
            {
                GL.DepthMask(1);
                GL.ColorMask(0, 0, 0, 0);
                depth.Use();
                projection.Set(Depths.ForOpenGL(view.Matrix));
                hasAny = true;
            }
            things.Draw(group);
        }
        if (!hasAny)
            return;
        GL.ColorMask(1, 1, 1, 1);
        GL.DepthMask(0);
        shaders.Use(shading);
        foreach (ref readonly var group in list.Groups)
            if (group.Shading == shading)
                things.Draw(group);
    }
}
