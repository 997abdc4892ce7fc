namespace Tumble.Drawing.Import;

/// <summary>Makes forms with fewer triangles for when a model is small in the picture. There, none differs from it by a pixel.</summary>
static class PlainerForms
{
    // By how much surfaces may move, in parts of the whole model's radius.
    static readonly float[] ofModel = [0.01f], ofTwin = [0.02f, 0.05f, 0.12f, 0.3f];

    public static Model AddTo(Model model) => With(model, static mesh => mesh, ofModel);

    /// <summary>The plain twin for distance and shadow, from what its own file holds.</summary>
    public static Model TwinFrom(Model model) => With(Openness.SetForTwin(model), SharedCorners.Of, ofTwin);

    static Model With(Model model, Func<Mesh, Mesh> finish, float[] parts)
    {
        float radius = model.GetBounds().Size.Length() / 2;
        return new(model.Name, [.. model.Parts.Select(part => part with { Mesh = part.Mesh is { } mesh ? With(finish(mesh)) : null })]);

        Mesh With(Mesh mesh)
        {
            mesh.Plainer = [.. parts.Select(share => finish(FewerTriangles.Of(mesh, share * radius)))];
            return mesh;
        }
    }
}
