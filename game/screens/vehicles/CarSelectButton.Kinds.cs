/*
 * Shows the marks that set vehicles of networks and sibling games apart, and puts away the others.
 * Init calls Decorate, which hides the marks of each kind, then lets a matching kind show its own
 * and shift the picture. CarSelectPanel calls CleanUp afterwards, which moves what is left over to
 * its trash. Both read carSettings, which Init sets first.
 */
using Hurtle;
using Hurtle.Services;
using Utils.Socials;

namespace UI.CarSelect;

/// <summary>What marks the vehicles of networks and of sibling games.</summary>
public sealed partial class CarSelectButton
{
    /// <summary>Marks of one network, or of one sibling game.</summary>
    public sealed class SceneObjectPerKind
    {
        public AuthoredEvent ObjectsEnabledEvent = new();
        public SocialTypeEnum socialType = SocialTypeEnum.NONE;
        public DisplayAppEnumType crossPromoType = DisplayAppEnumType.NONE;

        /// <summary>How far the vehicle's picture makes room for them.</summary>
        public Vector3 iconPosDiff = new(75, 0, 0);
        public List<SceneObject> objects = [];

        /// <summary>
        /// Without the checks for NONE, a network's vehicle, whose crossPromoType is NONE, would
        /// match the marks of every other network.
        /// </summary>
        bool IsFor(NewCarCounterManager.CarSettings car) =>
            socialType != SocialTypeEnum.NONE && socialType == car.socialType || crossPromoType != DisplayAppEnumType.NONE && crossPromoType == car.crossPromoType;

        public void EnableForKind(NewCarCounterManager.CarSettings car, Transform? picture)
        {
            if (!IsFor(car))
            {
                CleanUp();
                return;
            }
            if (EngineObject.Alive(picture))
                SetIconPos(picture);
            objects.SetActive(true);
            ObjectsEnabledEvent.Invoke();
        }

        void SetIconPos(Transform picture)
        {
            // Adds to the present position, so a second call would shift it again: by default 75,
            // then 150.
            picture.LocalPosition += iconPosDiff;
            // Marks below the picture in the tree move along with it; shifted here too, they would
            // go twice as far.
            foreach (var o in objects)
                if (!o.IsBelow(picture.Object))
                    o.Transform.LocalPosition += iconPosDiff;
        }

        public void CleanUp() => PutAway(objects);
    }

    public List<SceneObjectPerKind> kindDecorations = [];

    /// <summary>Marks of all vehicles of networks, and of all those of sibling games.</summary>
    public List<SceneObject> socialObjects = [], crossPromoObjects = [];

    void Decorate()
    {
        foreach (var decoration in kindDecorations)
            decoration.objects.SetActive(false);
        socialObjects.SetActive(carSettings.ItsSocial);
        crossPromoObjects.SetActive(carSettings.ItsCrossPromo);
        if (!IsSpecial)
            return;
        foreach (var decoration in kindDecorations)
            decoration.EnableForKind(carSettings, IconTrans);
        if (Alive(carImage))
            carImage.colour = unlockColor;
    }

    /// <summary>Gives away the marks that this vehicle never needs.</summary>
    public void CleanUp()
    {
        // For a special vehicle, EnableForKind has already put away the kinds that don't match.
        if (!IsSpecial)
            foreach (var decoration in kindDecorations)
                decoration.CleanUp();
        if (!carSettings.ItsSocial)
            PutAway(socialObjects);
        if (!carSettings.ItsCrossPromo)
            PutAway(crossPromoObjects);
    }

    static void PutAway(List<SceneObject> objects)
    {
        foreach (var o in objects)
            o.SetParent(CarSelectPanel.TrashParent.Object);
    }
}
