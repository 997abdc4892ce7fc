using Tumble.Drawing;

namespace Hurtle;

public sealed partial class LevelSelectController
{
    /// <summary>One level of the catalogue.</summary>
    public sealed class LevelSettings
    {
        /// <summary>The scene that is loaded beside "Main".</summary>
        public string sceneName = "";

        /// <summary>The level's number in players' files: it never changes, and no two levels share it.</summary>
        public int prefsID;

        /// <summary>The level's picture in lists.</summary>
        public Picture? sprite;

        /// <summary>Gravity in m/s², upward: so it is below 0.</summary>
        public float gravity = -9.81f;

        /// <summary>A light that shines in place of the usual sun.</summary>
        public SceneObject? customLightObject;

        /// <summary>Which version of the scene this level is, if that serves several.</summary>
        public int levelVersion;

        /// <summary>The vehicle that the level imposes, by name.</summary>
        public string forcedHero = "", forcedHeroIOS = "";

        public SuperheroParameters superHeroParameters = new();

        /// <summary>The level's sky; if there is none, the sky stays as it is.</summary>
        public SkySettings? sky;

        public Colour ambientColor = new(0.6588235f, 0.6588235f, 0.6588235f);

        /// <summary>The nose keeps its angle at the jump for so many seconds, then is let go with a turn of that strength.</summary>
        public bool freezeRotationAtJump;
        public float freezeRotationDelay = 1, rotateAfterFreezeFactor = 1;

        /// <summary>Wide vehicles are let go with another turn, this one.</summary>
        public bool useWideRotateAfterFreezeFactor;
        public float wideRotateAfterFreezeFactor;

        /// <summary>The level is 500 m times this long.</summary>
        public float progressBarScale = 1;

        /// <summary>Past this part of the way the camera may stop turning by itself.</summary>
        public float disableAutorotationCameraFactor = 0.33f;

        /// <summary>Strength of the kick upward at the lip.</summary>
        public float upBoostScaleFactor = 1;

        public FogSettings fogSettings = new();
        public bool enableCarLights;

        /// <summary>A factor by upgrade level, and the least levels of engine and boost here: for vehicles that are seen from the side.</summary>
        public Curve allUpgradesMultiplier = Curve.Linear(0, 1, 200, 1);
        public int predefinedEngineLevel, predefinedBoostLevel;

        public bool movingTarget;

        /// <summary>The camera narrows its view towards the goal.</summary>
        public bool useFovTargetCurve;
        public Curve fovTargetCurve = DefaultFovTargetCurve();

        /// <summary>In the air the player's drag gives spin, not angle.</summary>
        public bool useInputAngularVelocity;
        public float inputAngularVelocitySpeed = 0.033f, inputAngularVelocityLimit = 0.25f, inputMaxRot = 335;

        [Stored] float boostMultiplierPerLevel = 1;
        [Stored] float coinBonusMultiplierPerLevel = 1;

        public string GetSceneName => sceneName;

        /// <summary>Factor on the boost; may be tuned from afar.</summary>
        public float BoostMultiplierPerLevel
        {
            get
            {
                Instance?.ReadRemoteMultipliers();
                return boostMultiplierPerLevel;
            }
            set => boostMultiplierPerLevel = value;
        }

        /// <summary>Factor on the coins of a run; may be tuned from afar.</summary>
        public float CoinBonusMultiplierPerLevel
        {
            get
            {
                Instance?.ReadRemoteMultipliers();
                return coinBonusMultiplierPerLevel;
            }
            set => coinBonusMultiplierPerLevel = value;
        }
    }

    /// <summary>Colours from the zenith down.</summary>
    public sealed class SkySettings
    {
        public Colour top, middle, horizon;
    }

    /// <summary>Fog from a distance on, thickest at another.</summary>
    public sealed class FogSettings
    {
        public bool use;
        public Colour color = Colour.White;
        public float startFog = 1000, endFog = 2500;
    }

    /// <summary>How heroes fly here.</summary>
    public sealed class SuperheroParameters
    {
        public float gravityMultiplier = 1, forceYMultiplier = 1, forceZMultiplier = 1;

        /// <summary>After so many passes through all levels the hard mode is on.</summary>
        public int enableHardModeFromGameLoop = 1;
    }

    /// <summary>Wide at first, narrow at the goal.</summary>
    public static Curve DefaultFovTargetCurve() => new(new Key(0, 140), new Key(0.6f, 120, -85, -85), new Key(1, 90, -20, 0));
}
