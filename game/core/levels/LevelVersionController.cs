namespace Hurtle;

/// <summary>Lets one scene serve several levels: each version places its objects in its own way.</summary>
public sealed class LevelVersionController : Component
{
    /// <summary>One object, and its place in each version. What a version lacks stays as it is.</summary>
    public sealed class LevelVersionObject
    {
        public SceneObject? gObject;
        public bool[] versionActiveSelf = [];

        /// <summary>Where the object stands in each version, in the world.</summary>
        public Vector3[] versionPositions = [];
        public Vector3[] versionLocalScale = [];

        /// <summary>How the object is turned in each version, in degrees, in the world.</summary>
        public Vector3[] versionEulerRotation = [];

        public void LoadVersion(int version)
        {
            if (!EngineObject.Alive(gObject))
                return;
            if (version < versionPositions.Length)
                gObject.Transform.Position = versionPositions[version];
            if (version < versionLocalScale.Length)
                gObject.Transform.LocalScale = versionLocalScale[version];
            if (version < versionEulerRotation.Length)
                gObject.Transform.Euler = versionEulerRotation[version];
            if (version < versionActiveSelf.Length)
                gObject.SetActive(versionActiveSelf[version]);
        }
    }

    /// <summary>The launch ranges of each version.</summary>
    public sealed class LevelUpgradesVersions
    {
        public float[] minUpgradeLvl = [], maxUpgradeLvl = [];
        public Vector3[] startVelocityMin = [], startVelocityMax = [];

        public void LoadVersion(int version)
        {
            if (Find.First<LevelUpgrades>() is not { } upgrades)
            {
                EngineLog.Error("[Vesk] LevelUpgrades type object not found!");
                return;
            }
            if (version < minUpgradeLvl.Length)
                upgrades.minUpgradeLvl = minUpgradeLvl[version];
            if (version < maxUpgradeLvl.Length)
                upgrades.maxUpgradeLvl = maxUpgradeLvl[version];
            if (version < startVelocityMin.Length)
                upgrades.startVelocityMin = startVelocityMin[version];
            if (version < startVelocityMax.Length)
                upgrades.startVelocityMax = startVelocityMax[version];
        }
    }

    public List<LevelVersionObject> levelVersionObjects = [];
    public bool useLevelUpgradesVersionObject;
    public LevelUpgradesVersions levelUpgradesVersionObject = new();

    protected override void OnCreated()
    {
        int version = LevelSelectController.Instance?.CurrentSelectedLevel.levelVersion ?? 0;
        foreach (var item in levelVersionObjects)
            item.LoadVersion(version);
        if (useLevelUpgradesVersionObject)
            levelUpgradesVersionObject.LoadVersion(version);
    }
}
