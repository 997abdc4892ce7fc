using System.Globalization;

namespace Hurtle.Modes.LiveOps;

/// <summary>Lays out a live-ops scene for the mission at hand. With a sling, it also counts the wrecks: the mission is won with the last.</summary>
public sealed class LiveOpsSceneManager : Component
{
    const float UsualCameraMaxX = 100;

    static readonly PerRun<LiveOpsSceneManager?> instance = new(null);

    /// <summary>The object whose children are the variants, and theirs the layouts of the missions, in their order.</summary>
    public Transform? variantParent;

    /// <summary>How far the side-view camera goes, by variant.</summary>
    public List<float> cameraMaxX = [];

    public static LiveOpsSceneManager? Instance => instance.OrFound();

    public IReadOnlyList<SceneObject> variants { get; private set; } = [];
    public Transform? currentVariantTrans { get; private set; }
    public float currentCameraMaxX { get; private set; } = UsualCameraMaxX;

    /// <summary>Parked cars: at first, and those that are still whole.</summary>
    public int oponentCarsOnStartCount { get; private set; }

    /// <inheritdoc cref="oponentCarsOnStartCount"/>
    public int oponentCarsCount { get; private set; }

    protected override void OnCreated()
    {
        instance.Value = this;
        var missions = LiveOpsManager.Instance;
        LayOut(missions?.variantIndex ?? 0, missions?.missionIndex ?? 0);
        if (missions is { liveOpsType: LiveOpsEnumType.Slingshot2D })
            CountCars();
    }

    void LayOut(int variant, int mission)
    {
        variants = [.. (variantParent.OrNull() ?? Transform).Object.Children];
        if (variants.Count == 0)
            return;
        variant %= variants.Count;
        for (int i = 0; i < variants.Count; i++)
            variants[i].SetActive(i == variant);
        currentVariantTrans = variants[variant].Transform;
        currentCameraMaxX = variant < cameraMaxX.Count ? cameraMaxX[variant] : UsualCameraMaxX;
        var layouts = variants[variant].Children;
        for (int i = 0; i < layouts.Count; i++)
            layouts[i].SetActive(i == Math.Min(mission, layouts.Count - 1));   // a mission too many is played on the last one
    }

    void CountCars()
    {
        var cars = Object.Scene.Roots.SelectMany(static root => root.AllInChildren<IParkedCar>());
        foreach (var car in cars)
        {
            oponentCarsOnStartCount++;
            car.OnCarDestroy.Add(CarDestroyCompleted);
        }
        oponentCarsCount = oponentCarsOnStartCount;
    }

    public void CarDestroyCompleted()
    {
        oponentCarsCount--;
        var missions = LiveOpsManager.Instance;
        if (oponentCarsCount <= 0)
            missions?.LiveOpsSuccess();
        if (missions?.pointsTxt.OrNull() is { } text)
            text.Text = string.Create(CultureInfo.InvariantCulture, $"{oponentCarsOnStartCount - oponentCarsCount}/{oponentCarsOnStartCount}");
    }
}
