using Hurtle.Audio;
using Hurtle.Levels;
using Hurtle.Ragdolls;
using Hurtle.Results;
using Tumble.Drawing;
using static Hurtle.Levels.ParticleController.Type;

namespace Hurtle.Vehicles;

/// <summary>What is left of the vehicle: nothing but smoke, a black hull, or shreds.</summary>
sealed class Wreck(RearWheelDrive car)
{
    /// <summary>Shininess of burnt metal, and the way in which it is lit, by the names that materials know them.</summary>
    static readonly (string Name, float Value)[] burntNumbers = [("_LightMode", 2), ("_Shininess", 1)];
    static readonly string[] freshFeatures = ["LIGHTING_UNLIT", "LIGHTING_VERTEXLIT", "LIGHTING_BLINNPHONG", "LIGHTING_ORENNAYAR"];
    static readonly string[] burntFeatures = ["LIGHTING_LAMBERT", "_EMISSION"];

    /// <summary>Of the vehicle's speed, the driver's share after the blast; and m/s upwards.</summary>
    const float SpeedKept = 0.05f, BlastSpeed = 4;

    public void BlowUp()
    {
        Vibration.PlayHeavyVibe(force: true);
        ThrowRiderUp();
        if (car.blackOnDestroy)
            Blacken();
        else
        {
            car.rigid!.IsKinematic = true;
            foreach (var renderer in Hull())
                renderer.Enabled = false;
        }
        if (car.destroyClips.Length > 0)
            SfxManager.Instance?.PlaySoundIfCan(Dice.Pick(car.destroyClips));
        ParticleController.Instance?.PlayParticles(car.trans.Position, destroyParticles);
    }

    /// <summary>What is still on the vehicle: its driver has left it.</summary>
    IEnumerable<Renderer> Hull() => car.Renderers.Where(renderer => EngineObject.Alive(renderer) && renderer.Object.IsBelow(car.Object));

    /// <summary>The blast takes his speed and hurls him up, so that he comes down in sight, and not far from where his run ended.</summary>
    void ThrowRiderUp()
    {
        if (car.ragdollController.OrNull() is not { physicRagdollEnabled: false } rider)
            return;
        var onwards = car.rigid!.Velocity * SpeedKept;
        rider.EnableRagdoll(enablePhysicRagdoll: true);
        rider.EnablePhysicRagdoll();   // if he was out already, flying
        rider.SetWholeRagdollVelocity(onwards.WithY(BlastSpeed));
    }

    void Blacken()
    {
        foreach (var renderer in Hull())
            renderer.SharedMaterials = Array.ConvertAll(renderer.SharedMaterials, Burn);
        car.destroyObjects.SetActive(true);
        foreach (var part in car.destroyCarParts)
            part.OrNull()?.EnableAndGetRigid();
        car.EnableBraking();
    }

    Material? Burn(Material? material)
    {
        var burnt = material?.Copy() ?? new Material();
        burnt.keywords.ExceptWith(freshFeatures);
        burnt.keywords.UnionWith(burntFeatures);
        foreach (var (name, value) in burntNumbers)
            if (burnt.numbers.ContainsKey(name))
                burnt.numbers[name] = value;
        if (burnt.numbers.ContainsKey("_FeatureMask"))
            UniversalShaderUtility.FeatureManager.UpdateMaterialInstance(burnt);
        burnt.paint = car.blackDestroyColor;
        return burnt;
    }

    /// <summary>Takes the vehicle into a shredder, part by part.</summary>
    public void Shred(Vector3 shredderPos, Quaternion shredderRot)
    {
        car.rigid!.IsKinematic = true;
        car.rigid.UseGravity = false;
        foreach (var collider in car.AllColliders)
            if (EngineObject.Alive(collider) && collider.Object.IsBelow(car.Object))   // who has left it isn't to fall through the ground
                collider.Enabled = false;
        car.carDamageController.OrNull()?.DetachAllParts(Vector3.Lerp(car.trans.Position, shredderPos, 0.2f));
        if (GameRules.Now.CheersShredder)
            ResultScreenManager.Instance?.ShowConfetti(10);
        car.Run(FinishTarget.SpitShreds(shredderPos, shredderRot));
    }
}
