using System.Numerics;
using Hurtle.Desktop.Gl;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Desktop.World;

/// <summary>
/// How far it is from each place on the sea to what stands in it: for foam and shallows. Found by looking from above, again when the
/// camera has gone far or things have come. Measuring takes longer than a picture: until it is done, the map before serves on.
/// </summary>
sealed unsafe class ShoreMap(ThingPass things)
{
    const int Size = 1024;

    /// <summary>Metres from one side of the map to the other.</summary>
    const float Span = 512;

    /// <summary>The farthest distance that the map tells, in metres.</summary>
    const float Reach = 8;

    /// <summary>Metres from the eye to the map's middle, and how many more it may become until the map is made anew.</summary>
    const float Ahead = 60, Slack = 100;

    /// <summary>Pictures between two looks at what has come.</summary>
    const int Pause = 120;

    /// <summary>A goal's pieces fly over the water as it bursts: foam round them would lie there as a white sheet.</summary>
    static readonly Predicate<MeshRenderer> isLoose = static thing => thing.Object.InParents<Body>() is { IsKinematic: false };

    readonly Shader shader = new("world/shaders/waterline.glsl");
    readonly DrawList list = new();
    readonly Target seen = new(Size, Size);
    readonly Texture distances = new(Size, Size, TextureFormat.Grey);
    readonly byte[] pixels = new byte[Size * Size];
    Task? measuring;
    Vector2 corner = new(float.NaN), next;
    float height;
    int arrivals, sinceLook;

    /// <summary>What the shaders need to find their place on the map.</summary>
    public Vector4 Place => new(corner.X, corner.Y, 1 / Span, height);

    public Texture Distances => distances;

    public void Update(in View view, float seaHeight)
    {
        if (measuring is { IsCompleted: true })
            Show();
        var wanted = CornerFor(view);
        float away = Vector2.Distance(wanted, corner);
        bool isLost = !(away < Span / 2) || height != seaHeight;   // at first, and after a leap
        if (measuring is not null && !isLost)
            return;
        bool hasMore = ++sinceLook > Pause && arrivals != DrawList.Arrivals;
        if (!isLost && away < Slack && !hasMore)
            return;
        measuring?.Wait();
        (sinceLook, arrivals, height) = (0, DrawList.Arrivals, seaHeight);
        next = isLost || away >= Slack ? wanted : corner;
        Look();
        measuring = Task.Run(() => Measure(pixels));
        if (isLost)
            Show();
    }

    /// <summary>In whole steps of the map's pixels, or the foam would stir whenever a new map comes.</summary>
    static Vector2 CornerFor(in View view)
    {
        const float Pixel = Span / Size;
        var ahead = Vector3.Normalize(view.Forward with { Y = 0 } + new Vector3(0, 1e-4f, 0)) * Ahead;
        var middle = new Vector2(view.Eye.X + ahead.X, view.Eye.Z + ahead.Z);
        return Vector2.Round(middle / Pixel) * Pixel - new Vector2(Span / 2);
    }

    void Show()
    {
        measuring!.Wait();
        measuring = null;
        distances.Set<byte>(pixels);
        corner = next;
    }

    void Look()
    {
        const float CutAbove = 1.5f, Deepest = 30;
        var middle = new Vector3(next.X + Span / 2, height + CutAbove, next.Y + Span / 2);
        var view = new View(middle, Matrix4x4.CreateLookToLeftHanded(middle, -Vector3.UnitY, Vector3.UnitZ),
            Matrix4x4.CreateOrthographicLeftHanded(Span, Span, 0, Deepest));
        list.BuildWaterline(view, height, isLoose);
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
