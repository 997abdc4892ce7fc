/*
 * Numbers the effects from 0 without gaps, because SfxManager uses each value as an index into its
 * clips, sources and volumes. With no clips set, SetUp loads them from the names in this same
 * order, so name and number stay paired. A value beyond a scene's shorter clip list counts as
 * unavailable and stays silent.
 */
namespace Hurtle.Audio;

public sealed partial class SfxManager
{
    /// <summary>The game's effects. Each plays the sound of its name, see art/sounds. Their order stands in scenes: add at the end.</summary>
    public enum ClipType
    {
        flag, boostStart, boostLoop, buttonDown, crashCoins, resultPageTick, resultPageShow, pointsShow, pointsHide, skidmarksLoop,
        engineStart, engineLoop, upgrade, buttonSlide, carHit1, carHit2, carHit3, carHitHorn, flyLoop, resultPageTick2,
        /// <summary>
        /// ragdollHit1 to ragdollHit7 must stay in one row: PlayRagdollHit adds 0 to 6 to the
        /// first, which gives 24 to 30.
        /// </summary>
        szlabanCrack, waterSplash, buttonInactive, engineElectricLoop, ragdollHit1, ragdollHit2, ragdollHit3, ragdollHit4, ragdollHit5,
        ragdollHit6, ragdollHit7, enginePlaneLoop, pickupCoin, skateboardLoop, boostStartEskavel, flyLoopEskavel, rain, thunderShort,
        thunderLong, engineLoopMedium, pickupCoinShort, bikeEngineLoop, ragdollHitUgh, pizzaSay, hitmetal, gear1, gear2, gear3, gear4,
        gear5, gear6, glassBreak1, glassBreak2, glassBreak3, woodBreak1, woodBreak2, spikesHit, shredderLoop, shredderHit1,
        shredderHit2, shredderHit3, truckSirens, blender, resultPageMultiplierAnimStop, ticket1, ticket2, coin, brokenBone1,
        brokenBone2, bounceCartoon, fanfare, slap, hitbyCar, planeFalcon, planeCessna, planeHelicopter, eggTimer, universalHit1,
        universalHit2, universalHit3, wallBricks1, wallBricks2, wallCement, bush1, bush2, burnout, engineLoopHeavy, liftThrow, starReached1,
        starReached2, starReached3, slingStretch, slingRelease, snowballLoop,
        wallFalls, tankGun1, tankGun2, flattened1, flattened2, dragonRoar, dragonFire, engineLoopSport, truckHorn,
    }
}
