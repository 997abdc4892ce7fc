/*
 * Checks how models are loaded from the content folder, kept in a cache folder and shown by
 * renderers. Each test gets an empty cache folder of its own and the shipped content, and Dispose
 * puts the former folders back. Models keeps what it has loaded in memory, so a test calls
 * Models.Forget when the next Load should go to the files again. Some tests point Folders.Content
 * at a folder inside the cache, where they can put models of their own.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Tests.Drawing;

public sealed class ModelTests : EngineTest
{
    /// <summary>
    /// Read by the initialisers, which run before the constructor's body replaces both folders.
    /// </summary>
    readonly string before = Folders.Content, cacheBefore = Folders.Cache;
    readonly string cache = Directory.CreateTempSubdirectory("models").FullName;

    public ModelTests()
    {
        Folders.Content = Folders.Shipped!;
        Folders.Cache = cache;
        Models.Forget();
    }

    public override void Dispose()
    {
        (Folders.Content, Folders.Cache) = (before, cacheBefore);
        // Drops the models that were loaded from this test's folders, so a later test can't get
        // them from memory.
        Models.Forget();
        Directory.Delete(cache, recursive: true);
        base.Dispose();
    }

    static ModelPart Part(Model model, string name) => model.Parts.First(p => p.Name == name);

    [Fact]
    public void A_car_has_its_left_door_on_the_left_and_its_faces_outside()
    {
        var car = Models.Load("small_car")!;
        var wheel = Part(car, "WheelFL");
        var mesh = wheel.Mesh!;

        // Left is -X and the front is +Z.
        Assert.True(wheel.Position is { X: < -0.5f, Z: > 0.5f });
        Assert.True(Part(car, "DoorL").Position.X < 0);
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            Vertex a = mesh.Vertices[mesh.Indices[i]], b = mesh.Vertices[mesh.Indices[i + 1]], c = mesh.Vertices[mesh.Indices[i + 2]];
            var outwards = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
            // The corners' order gives the side a face looks to, and the sum of its normals must
            // not point the other way. Triangles with almost no area are let through, as their
            // direction is mostly rounding.
            Assert.True(outwards.LengthSquared() < 1e-9f || Vector3.Dot(outwards, a.NormalVector + b.NormalVector + c.NormalVector) > -1e-4f);
        }
    }

    [Fact]
    public void Materials_corners_and_twins_come_with_the_mesh()
    {
        var car = Models.Load("small_car")!;
        var hull = Part(car, "Hull").Mesh!;

        // The top byte of Normal holds flags. A corner that has the PaintSlot flag must also be in
        // the mesh's paint slot.
        Assert.Contains(hull.Vertices, v => (v.Normal >> 24 & Vertex.PaintSlot) != 0 && v.Slot == hull.PaintSlot);
        // The top byte of Surface tells how open a corner lies, from 0 for dark to 255.
        Assert.True(hull.Vertices.Min(v => v.Surface >> 24) < 120, "no corner is dark");
        Assert.True(hull.Vertices.Max(v => v.Surface >> 24) > 220, "nothing is open");
        Assert.True(hull.Far!.Indices.Length < hull.Indices.Length / 2);
        Assert.Equal(0, Part(car, "Glass").Mesh!.OpaqueIndices);
        Assert.Contains("dentFront", hull.Morphs.Select(m => m.Name));
    }

    [Fact]
    public void Faces_keep_their_pupils_and_teeth_however_small_they_are()
    {
        Assert.NotEmpty(Part(Models.Load("small_car")!, "Hull").Mesh!.Plainer);
        // A part without a mesh counts as having no plainer ones.
        Assert.All(Models.Load("moods")!.Parts, mood => Assert.Empty(mood.Mesh?.Plainer ?? []));
    }

    [Fact]
    public void Triangles_of_a_twin_share_the_corners_that_look_alike()
    {
        var twin = Part(Models.Load("barrel")!, "Barrel").Mesh!.Far!;
        var corners = twin.Indices.Distinct().Select(i => twin.Vertices[i]).ToList();

        // As many corners are used as there are vertices, so none is left over.
        Assert.Equal(twin.Vertices.Length, corners.Count);
        // Corners alike in place, colour and slot may stay apart only if their normals differ by
        // more than about 18 degrees, whose cosine is 0.95. Closer ones should have been joined.
        Assert.All(corners.GroupBy(c => (c.Position, c.Colour, c.Slot)), static here =>
            Assert.All(here, own => Assert.DoesNotContain(here, other => !other.Equals(own) && Vector3.Dot(own.NormalVector, other.NormalVector) > 0.95f)));
    }

    [Fact]
    public void A_kept_model_is_the_same()
    {
        var fresh = Models.Load("driver")!;
        // Empties the memory, so the second Load has to read what the first one kept in the cache
        // folder.
        Models.Forget();
        var kept = Models.Load("driver")!;

        Assert.NotSame(fresh, kept);
        Assert.Equal(fresh.Parts.Select(p => (p.Name, p.Parent, p.Position, p.Turn)), kept.Parts.Select(p => (p.Name, p.Parent, p.Position, p.Turn)));
        Assert.Equal(Part(fresh, "Chest").Mesh!.Vertices, Part(kept, "Chest").Mesh!.Vertices);
    }

    [Fact]
    public void A_model_is_known_by_what_it_says_and_not_by_its_time()
    {
        string common = Folders.Content, mine = Path.Combine(cache, "content", "common", "models", "house.glb"), kept = Path.Combine(cache, "models", "house.model");
        Folders.Content = Path.Combine(cache, "content");
        Directory.CreateDirectory(Path.GetDirectoryName(mine)!);
        // Puts the chosen model under the name house.glb, so the name stays the same while the
        // content may change.
        void Load(string what)
        {
            File.Copy(Path.Combine(common, "common", "models", what + ".glb"), mine, overwrite: true);
            Models.Forget();
            Models.Load("house");
        }
        Load("house");
        byte[] house = File.ReadAllBytes(kept);
        // An old date serves as a mark: if the kept file were written again, the date would be a
        // new one.
        File.SetLastWriteTimeUtc(kept, new DateTime(2020, 1, 1));

        File.SetLastWriteTimeUtc(mine, new DateTime(2021, 1, 1));
        Load("house");
        Assert.Equal(new DateTime(2020, 1, 1), File.GetLastWriteTimeUtc(kept));

        Load("container");
        Assert.NotEqual(house, File.ReadAllBytes(kept));
    }

    [Fact]
    public void A_damaged_cache_is_made_anew()
    {
        int parts = Models.Load("driver")!.Parts.Count;
        string file = Path.Combine(cache, "models", "driver.model");
        byte[] whole = File.ReadAllBytes(file), hugeCount = [.. whole], oneBit = [.. whole];
        // Bytes 12 to 15 become 255, 255, 255 and 127, which read as a little-endian int are
        // 2147483647. A reader that believed this count would ask for far too much memory.
        hugeCount.AsSpan(12, 3).Fill(255);
        hugeCount[15] = 127;
        oneBit[whole.Length / 2] ^= 1;
        // An empty file, one cut short, one with an impossible count and one with a single wrong
        // bit in the middle.
        foreach (byte[] damaged in (byte[][])[[], whole[..5000], hugeCount, oneBit])
        {
            File.WriteAllBytes(file, damaged);
            Models.Forget();
            Assert.Equal(parts, Models.Load("driver")!.Parts.Count);
            // The file is made again byte for byte, so writing the same model twice must give the
            // same result.
            Assert.Equal(whole, File.ReadAllBytes(file));
        }
    }

    [Fact]
    public void A_broken_twin_is_named_and_costs_only_itself()
    {
        string common = Folders.Content;
        Folders.Content = Path.Combine(cache, "content");
        Directory.CreateDirectory(Path.Combine(Folders.Content, "common", "models"));
        File.Copy(Path.Combine(common, "common", "models", "house.glb"), Path.Combine(Folders.Content, "common", "models", "house.glb"));
        // A file with _far after the name is the plain twin of that model. This one is only text,
        // and the house must load without it.
        File.WriteAllText(Path.Combine(Folders.Content, "common", "models", "house_far.glb"), "no model");
        Assert.NotNull(Models.Load("house"));
        ExpectError("\"house_far\" can't be read");
    }

    [Fact]
    public void A_missing_model_reads_as_absent_and_is_told_once()
    {
        Assert.Null(Models.Load("spaceship"));
        ExpectError("no model \"spaceship\"");
        // Asks again without Forget, so the answer is still null for a name already found missing.
        Assert.Null(Models.Load("spaceship"));
    }

    [Fact]
    public void Dents_bend_only_the_renderer_that_has_them_and_may_pass_one()
    {
        var hull = Part(Models.Load("small_car")!, "Hull").Mesh!;
        MeshRenderer Show()
        {
            var renderer = new SceneObject().Add<MeshRenderer>();
            renderer.Mesh = hull;
            return renderer;
        }
        MeshRenderer whole = Show(), wreck = Show();
        int dent = Array.FindIndex(hull.Morphs, m => m.Name == "dentFront");
        // Morph positions are offsets from the vertices, so the smallest Z finds the corner that
        // the dent pushes back the most.
        int nose = Array.IndexOf(hull.Morphs[dent].Positions, hull.Morphs[dent].Positions.MinBy(p => p.Z));

        wreck.SetWeight("dentFront", 3);

        // A renderer without weights shows the shared mesh itself, not a copy.
        Assert.Same(hull, whole.Shown);
        // Weights aren't cut off at 1: a weight of 3 moves the corner by three times its offset.
        Assert.Equal(hull.Vertices[nose].Position + 3 * hull.Morphs[dent].Positions[nose], wreck.Shown!.Vertices[nose].Position);
        int version = wreck.Shown.Version;
        wreck.SetWeight(dent, 3);
        // Setting the weight it already has must not count as a change, or the mesh would get a
        // new version for nothing.
        Assert.Equal(version, wreck.Shown.Version);
    }
}
