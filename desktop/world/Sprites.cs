/*
 * Draws each sprite as a strip of four corners without a vertex buffer, its place and look set as
 * uniforms before every draw. Textures come from the live targets for pictures that cameras fill,
 * and from the store of picture textures for the others. Depth and blending stay as the caller set
 * them.
 */
using Hurtle.Desktop.Gl;
using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>Draws flat pictures, one draw each.</summary>
sealed unsafe class Sprites
{
    readonly Shader shader = new("world/shaders/sprite.glsl");
    readonly Uniform pose, tint, part, arc, isUpright;
    readonly PictureTextures textures = new();

    public Sprites()
    {
        shader.Share("Scene", SceneBlock.Binding);
        shader.SetSampler("picture", 0);
        (pose, tint, part) = (shader.Find("pose"), shader.Find("tint"), shader.Find("part"));
        (arc, isUpright) = (shader.Find("arc"), shader.Find("isUpright"));
    }

    public void Draw(ReadOnlySpan<DrawnSprite> sprites, LiveTargets live)
    {
        if (sprites.IsEmpty)
            return;
        shader.Use();
        VertexArray.None.Bind();
        foreach (ref readonly var sprite in sprites)
        {
            // A sprite whose texture isn't found is left out, and those after it are still drawn.
            if ((sprite.Picture.IsLive ? live.Find(sprite.Picture) : textures.Find(sprite.Picture)) is not { } texture)
                continue;
            texture.Bind(0);
            pose.Set(sprite.Pose);
            tint.Set(sprite.Colour.ToVector());
            part.Set(sprite.Part);
            arc.Set(sprite.Arc);
            isUpright.Set(sprite.Picture.IsLive ? 0f : 1f);   // files have the top row first, what was drawn the lowest
            GL.DrawArrays(GL.TriangleStrip, 0, 4);
        }
    }
}
