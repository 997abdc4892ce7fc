using System.Numerics;
using Hurtle.Desktop.Gl;
using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>
/// How far it is from each place on the sea to what stands in it: for foam and shallows. Found by looking from above, again when the
/// camera has gone far or things have come.
/// </summary>
sealed unsafe class ShoreMap(ThingPass things)
{
    const int Size = 1024;

    /// <summary>Metres from one side of the map to the other.</summary>
    const float Span = 512;

    /// <summary>The farthest distance that the map tells, in metres.</summary>
    const float Reach = 8;

    /// <summary>Pictures between two looks at what has come.</summary>
    const int Pause = 120;

    readonly Shader shader = new("world/shaders/waterline.glsl");
    readonly DrawList list = new();
    readonly Target seen = new(Size, Size);
    readonly Texture distances = new(Size, Size, TextureFormat.Grey);
    readonly byte[] pixels = new byte[Size * Size];
    Task? measuring;
    Vector2 corner = new(float.NaN);
    float height;
    int arrivals, sinceLook;

    /// <summary>What the shaders need to find their place on the map.</summary>
    public Vector4 Place => new(corner.X, corner.Y, 1 / Span, height);

    public Texture Distances => distances;

    public void Update(in View view, float seaHeight)
    {
        if (measuring is not null)
        {
            if (!measuring.IsCompleted)
                return;
            measuring = null;
            distances.Set<byte>(pixels);
        }
        var ahead = Vector3.Normalize(view.Forward with { Y = 0 } + new Vector3(0, 1e-4f, 0));
        var wanted = new Vector2(view.Eye.X + ahead.X * Span * 0.3f, view.Eye.Z + ahead.Z * Span * 0.3f) - new Vector2(Span / 2);
        bool isFirst = float.IsNaN(corner.X) || height != seaHeight;
        bool hasGoneFar = Vector2.Distance(wanted, corner) > Span * 0.25f;
        bool hasMore = ++sinceLook > Pause && arrivals != DrawList.Arrivals;
        if (!isFirst && !hasGoneFar && !hasMore)
            return;
        (sinceLook, arrivals, height) = (0, DrawList.Arrivals, seaHeight);
        if (isFirst || hasGoneFar)
            corner = wanted;
        Look();
        measuring = Task.Run(() => Measure(pixels));
        if (!isFirst && !hasGoneFar)
            return;
        measuring.Wait();
        measuring = null;
        distances.Set<byte>(pixels);
    }

    void Look()
    {
        const float CutAbove = 1.5f, Deepest = 30;
        var middle = new Vector3(corner.X + Span / 2, height + CutAbove, corner.Y + Span / 2);
        var view = new View(middle, Matrix4x4.CreateLookToLeftHanded(middle, -Vector3.UnitY, Vector3.UnitZ),
            Matrix4x4.CreateOrthographicLeftHanded(Span, Span, 0, Deepest));
        list.BuildWaterline(view, height);
        seen.Begin();
        GL.Enable(GL.DepthTest);
        GL.DepthMask(1);
        GL.DepthFunc(GL.Less);
        GL.Disable(GL.FaceCulling);
        GL.Disable(GL.Blend);
        GL.FrontFace(GL.Clockwise);
        GL.ClearColor(0, 0, 0, 0);
        GL.Clear(GL.ColourBit | GL.DepthBit);
        shader.Use();
        shader.Find("projection").Set(Depths.ForOpenGL(view.Matrix));
        shader.Find("water").Set(height);
        things.Load(list);
        foreach (ref readonly var group in list.Groups)
            things.Draw(group);
        GL.PixelStorei(GL.PackAlignment, 1);
        fixed (byte* first = pixels)
            GL.ReadPixels(0, 0, Size, Size, GL.Red, GL.UnsignedByte, first);
    }

    /// <summary>Turns white marks into distances: two sweeps that pass on the way to the nearest mark, 3 a step and 4 across.</summary>
    static void Measure(byte[] map)
    {
        const float ToByte = Span / Size / 3 / Reach * 255;
        var steps = new ushort[map.Length];
        for (int i = 0; i < map.Length; i++)
            steps[i] = map[i] > 127 ? (ushort)0 : (ushort)10000;
        for (int y = 1; y < Size - 1; y++)
            for (int x = 1, i = y * Size + 1; x < Size - 1; x++, i++)
                steps[i] = Least(steps[i], steps[i - 1] + 3, steps[i - Size] + 3, steps[i - Size - 1] + 4, steps[i - Size + 1] + 4);
        for (int y = Size - 2; y > 0; y--)
            for (int x = Size - 2, i = y * Size + x; x > 0; x--, i--)
                steps[i] = Least(steps[i], steps[i + 1] + 3, steps[i + Size] + 3, steps[i + Size + 1] + 4, steps[i + Size - 1] + 4);
        for (int i = 0; i < map.Length; i++)
            map[i] = (byte)MathF.Min(255, steps[i] * ToByte);
        for (int i = 0; i < Size; i++)   // beyond the map there is open water
            map[i] = map[^(i + 1)] = map[i * Size] = map[i * Size + Size - 1] = 255;

        static ushort Least(int a, int b, int c, int d, int e) => (ushort)Math.Min(Math.Min(a, b), Math.Min(Math.Min(c, d), e));
    }
}
