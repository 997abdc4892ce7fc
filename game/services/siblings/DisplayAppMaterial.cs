using Tumble.Drawing;
using Tumble.Video;

namespace Hurtle.Services;

/// <summary>What a game is shown with, of one kind. Two in a row differ, if there are two.</summary>
/// <typeparam name="T">What the catalogue holds.</typeparam>
public abstract class DisplayAppMaterial<T> where T : class
{
    const int MostDraws = 1000;

    public T?[] resources = [];

    int lastIndex = -1;
    bool resourcesWasChecked;

    public bool IsAvailable
    {
        get
        {
            CheckResources();
            return resources.Length > 0;
        }
    }

    protected abstract bool Exists(T resource);

    /// <summary>Leaves out what is missing.</summary>
    public void CheckResources()
    {
        if (resourcesWasChecked)
            return;
        resourcesWasChecked = true;
        resources = Array.FindAll(resources, r => r is not null && Exists(r));
    }

    protected T? GetRandom()
    {
        if (!IsAvailable)
            return null;
        int index = 0;
        if (resources.Length > 1)
            for (int draws = 0; draws < MostDraws; draws++)
                if ((index = Dice.Whole(0, resources.Length)) != lastIndex)
                    break;
        return resources[lastIndex = index];
    }
}

/// <summary>Pictures that promote a game.</summary>
public sealed class DisplayAppInterstitialInfo : DisplayAppMaterial<Picture>
{
    protected override bool Exists(Picture picture) => Alive(picture);
    static bool Alive(Picture picture) => EngineObject.Alive(picture);

    public Picture? GetRandomSprite() => GetRandom();
}

/// <summary>Films that promote a game: paths of content files, as only the one that is shown is worth its memory.</summary>
public sealed class DisplayAppRewardVideoInfo : DisplayAppMaterial<string>
{
    protected override bool Exists(string film) => ContentFiles.Find(film) is not null;

    public VideoClip? GetRandomClip() => Load(GetRandom());

    internal static VideoClip? Load(string? film) => film is { Length: > 0 } && ContentFiles.Find(film) is { } file ? VideoClip.Load(file) : null;
}
