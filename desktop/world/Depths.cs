using System.Numerics;

namespace Hurtle.Desktop.World;

static class Depths
{
    /// <summary>.NET's projections end in depths from 0 to 1; OpenGL wants -1 to 1.</summary>
    public static Matrix4x4 ForOpenGL(Matrix4x4 m)
    {
        m.M13 = 2 * m.M13 - m.M14;
        m.M23 = 2 * m.M23 - m.M24;
        m.M33 = 2 * m.M33 - m.M34;
        m.M43 = 2 * m.M43 - m.M44;
        return m;
    }
}
