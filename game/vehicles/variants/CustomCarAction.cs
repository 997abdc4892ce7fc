/*
 * Fits one object to the selected vehicle. Its first frame remembers the object's own local place,
 * turn and size, subscribes to SelectedCarEvent, and applies the selection already made if there
 * is a roster. Each selection looks for one entry in customObjectActions and, independently, one
 * in customActions. The remembered values must be taken before SelectedCar first runs, since it
 * overwrites the transform and falls back on them.
 */
namespace Hurtle.Vehicles;

/// <summary>Places its object by the chosen vehicle, and shows or hides others.</summary>
public sealed class CustomCarAction : Component
{
    public sealed class CustomAction
    {
        public List<string> triggerOnCarNames = [];

        /// <summary>The object's place, turn in degrees and size, seen from its parent.</summary>
        public Vector3 customLocPos, customLocRot, customLocScale = Vector3.One;
    }

    public sealed class CustomObjectAction
    {
        /// <summary>What holds for all vehicles that no other entry names.</summary>
        public bool itsDefault;
        public List<string> triggerOnCarNames = [];
        public SceneObject[] enableObjects = [], disableObjects = [];

        public void SetObject(bool state)
        {
            enableObjects.SetActive(state);
            disableObjects.SetActive(!state);
        }
    }

    public CustomAction[] customActions = [];
    public CustomObjectAction[] customObjectActions = [];

    Vector3 defLocPos, defLocScale;
    Quaternion defLocRot;

    protected override void OnFirstFrame()
    {
        (defLocPos, defLocRot, defLocScale) = (Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale);
        NewCarCounterManager.SelectedCarEvent += SelectedCar;
        if (NewCarCounterManager.Instance is { } roster)
            SelectedCar(roster.SelectedCarSettings);
    }

    protected override void OnDestroyed() => NewCarCounterManager.SelectedCarEvent -= SelectedCar;

    public void SelectedCar(NewCarCounterManager.CarSettings carSettings)
    {
        // The first entry that lists the name wins, even if a default stands before it; the first
        // default serves only when none does. With neither, no object is switched.
        var shown = Array.Find(customObjectActions, a => a.triggerOnCarNames.Contains(carSettings.name)) ?? Array.Find(customObjectActions, static a => a.itsDefault);
        shown?.SetObject(true);
        var place = Array.Find(customActions, a => a.triggerOnCarNames.Contains(carSettings.name));
        Transform.LocalPosition = place?.customLocPos ?? defLocPos;
        Transform.LocalRotation = place is null ? defLocRot : Angles.ToTurn(place.customLocRot);
        Transform.LocalScale = place?.customLocScale ?? defLocScale;
    }
}
