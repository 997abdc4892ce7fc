/*
 * Names the numbers that OpenGL's functions take and return. OpenGL fixes the values, so a wrong
 * digit compiles and only shows as an error or a wrong picture. Whether one is int or uint follows
 * the parameter it mostly goes to; as constants, the int ones still fit uint parameters, as
 * Nearest does in BlitFramebuffer.
 */
namespace Hurtle.Desktop.Gl;

static unsafe partial class GL
{
    public const uint Triangles = 4, TriangleStrip = 5;
    public const uint Byte = 0x1400, UnsignedByte = 0x1401, UnsignedShort = 0x1403, UnsignedInt = 0x1405, Float = 0x1406;

    public const uint ArrayBuffer = 0x8892, ElementArrayBuffer = 0x8893, UniformBuffer = 0x8A11;
    public const uint StaticDraw = 0x88E4, StreamDraw = 0x88E0;

    /// <summary>
    /// Single bits, which can be joined with "|" to clear or copy both at once.
    /// </summary>
    public const uint ColourBit = 0x4000, DepthBit = 0x100;
    public const uint DepthTest = 0x0B71, FaceCulling = 0x0B44, Blend = 0x0BE2, PolygonOffsetFill = 0x8037;
    public const uint Less = 0x0201, LessOrEqual = 0x0203;
    public const uint Back = 0x0405, Clockwise = 0x0900, CounterClockwise = 0x0901;
    public const uint One = 1, OneMinusSourceAlpha = 0x0303;

    /// <summary>
    /// Texture0 is the first unit; unit n is Texture0 + n.
    /// </summary>
    public const uint Texture2D = 0x0DE1, Texture0 = 0x84C0;
    public const uint Red = 0x1903, Rgba = 0x1908, Bgra = 0x80E1, DepthComponent = 0x1902;
    public const int R8 = 0x8229, Rgba8 = 0x8058, Rgba32F = 0x8814, Depth16 = 0x81A5, Depth24 = 0x81A6;
    public const uint MinFilter = 0x2801, MagFilter = 0x2800, WrapS = 0x2802, WrapT = 0x2803, MaxLevel = 0x813D;
    public const uint CompareMode = 0x884C, CompareFunc = 0x884D;
    public const int Nearest = 0x2600, Linear = 0x2601, LinearMipmapNearest = 0x2701, LinearMipmapLinear = 0x2703;
    public const int Repeat = 0x2901, ClampToEdge = 0x812F, CompareRefToTexture = 0x884E;
    public const uint UnpackAlignment = 0x0CF5, PackAlignment = 0x0D05;

    public const uint Framebuffer = 0x8D40, ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9, Renderbuffer = 0x8D41;
    public const uint ColourAttachment = 0x8CE0, DepthAttachment = 0x8D00, FramebufferComplete = 0x8CD5;

    public const uint VertexShader = 0x8B31, FragmentShader = 0x8B30, CompileStatus = 0x8B81, LinkStatus = 0x8B82;
    public const uint Renderer = 0x1F01;
    /// <summary>
    /// What GetUniformBlockIndex returns for a block that the program doesn't have.
    /// </summary>
    public const uint InvalidIndex = 0xFFFFFFFF;
}
