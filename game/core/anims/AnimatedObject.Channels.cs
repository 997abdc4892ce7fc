/*
 * Turns a moment on the animation's time line into a pose. TakeRestPose runs once, from Init, and
 * stores the pose and the targets on which the later steps build. SetAnimation then evaluates the
 * curves of the channels in use and writes position, rotation, scale, opacity and object state.
 * Position and rotation are worked out from the stored rest values and not from the current ones,
 * so repeated calls don't add up and moments may come in any order. Object state and explosion act
 * only when their state changes.
 */
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle;

/// <summary>What the curves of an animation change.</summary>
public sealed partial class AnimatedObject
{
    public bool usePosition, useOppositePosition;

    /// <summary>What is added to the place where the object rests.</summary>
    public Curve xPositionCurveAdd = Curve.Linear(0, 0, 2, 0), yPositionCurveAdd = Curve.Linear(0, 0, 2, 0);
    public float positionCurveMultiplier = 1;

    /// <summary>The place where the way ends, in place of the curves' last values.</summary>
    public Transform? lastLocalPositionPoint;

    public bool useRotation, useRotateX, useRotateY, useRotateZ = true, useOppositeRotation;

    /// <summary>Each axis wobbles with a beat of its own.</summary>
    public bool useRadomAxisRotation;

    /// <summary>How the object turns, in degrees.</summary>
    public Curve rotationCurveAdd = Curve.Linear(0, 0, 2, 0);
    public float rotationCurveMultiplier = 1;

    public bool useScale, useOppositeScale, useScaleX = true, useScaleY = true, useScaleZ = true;
    public Curve scaleCurve = Curve.Linear(0, 0, 2, 1);
    public float scaleCurveMultiplier = 1;

    public bool useAlpha, useOppositeAlpha;
    public Curve alphaCurve = Curve.EaseInOut(0, 0, 2, 1);
    public float alphaCurveMultiplier = 1;

    /// <summary>What fades in the world: the sprites and texts below it. On a canvas, a group does that.</summary>
    public Transform? spriteRenderersParent;

    /// <summary>Changes pictures: one object is shown above half the curve's height, the other below; without either, all pictures in turn.</summary>
    public bool useObjectState;
    public SceneObject? stateObject, stateObjectOpposite;
    public Curve stateCurve = Step();

    /// <summary>
    /// Taken once in TakeRestPose; moving the object afterwards doesn't shift the base of the
    /// animation.
    /// </summary>
    Vector3 restPosition, restEuler, restScale, axisRandomizer;
    CanvasGroup? group;
    List<Sprite> fadedSprites = [];
    List<WorldText> fadedTexts = [];
    List<Graphic> switchedGraphics = [];
    /// <summary>
    /// Neither 0 nor 1, so the first SetObjectState gets past its check and applies its state.
    /// </summary>
    int lastState = -1;

    /// <summary>From 0 to 1 just after half a second.</summary>
    static Curve Step() => new(new Key(0, 0), new Key(0.5f, 0), new Key(0.51f, 1), new Key(2, 1));

    void TakeRestPose()
    {
        restPosition = Transform.LocalPosition;
        restEuler = Transform.LocalEuler;
        restScale = Transform.LocalScale;
        // The floor of 0.05 keeps the upper bound from falling below the lower one: 2 seconds give
        // 1.9, but 0.01 seconds give 0.05.
        float latest = MathF.Max(0.95f * animDuration, 0.05f);
        axisRandomizer = new Vector3(Dice.Real(0.05f, latest), Dice.Real(0.05f, latest), Dice.Real(0.05f, latest));
        if (Alive(lastLocalPositionPoint))
        {
            EndAt(xPositionCurveAdd, lastLocalPositionPoint.LocalPosition.X);
            EndAt(yPositionCurveAdd, lastLocalPositionPoint.LocalPosition.Y);
        }
        // Collected once, so sprites and texts added below the parent later don't fade. In this
        // case group stays null.
        if (useAlpha && Alive(spriteRenderersParent))
            (fadedSprites, fadedTexts) = (spriteRenderersParent.Object.AllInChildren<Sprite>(), spriteRenderersParent.Object.AllInChildren<WorldText>());
        else if (useAlpha)
            group = Get<CanvasGroup>() ?? Object.Add<CanvasGroup>();
        if (useObjectState && stateObject is null && stateObjectOpposite is null)
            switchedGraphics = Object.AllInChildren<Graphic>();
    }

    static void EndAt(Curve curve, float value)
    {
        // Only the last key's value changes, its time stays. A curve without keys is left alone.
        if (curve.Keys.Count > 0)
            curve.Set(curve.Keys.Count - 1, curve.Keys[^1] with { Value = value });
    }

    /// <summary>Takes the pose of a moment.</summary>
    public void SetAnimation(float t)
    {
        // Init itself calls SetAnimation, but sets isReady first, so the nested call returns here
        // at once and goes on to pose the object.
        Init();
        if (usePosition)
            SetPosition(t);
        if (useRotation)
            SetRotation(t);
        if (useScale)
            SetScale(t);
        // Must follow the three channels above, because it copies the pose they have just written.
        foreach (var other in additionalTransforms)
            CopyPose(other);
        if (useAlpha)
            SetAlpha(alphaCurve.At(t));
        if (useObjectState)
            SetObjectState(stateCurve.At(t) >= 0.5f ? 1 : 0);
        // Falling below half sets the state back to 0, so a loop can set off the blast again in
        // its next round.
        if (useExplosionState && Alive(explosionPositionObject))
            SetExplosionState(explosionStateCurve.At(t) >= 0.5f ? 1 : 0);
    }

    void SetAlpha(float alpha)
    {
        // The inversion comes before the multiplier: 0.25 with a multiplier of 0.8 becomes 0.75 *
        // 0.8 = 0.6. The global multiplier has no part in it.
        alpha = (useOppositeAlpha ? 1 - alpha : alpha) * alphaCurveMultiplier;
        if (group is not null)
            group.alpha = alpha;
        foreach (var sprite in fadedSprites)
            if (Alive(sprite))
                sprite.colour = sprite.colour.WithAlpha(alpha);
        foreach (var text in fadedTexts)
            if (Alive(text))
                text.Colour = text.Colour.WithAlpha(alpha);
    }

    void SetPosition(float t)
    {
        // The property, not the field, brings in globalCurveMultiplier. Resting at X 10, a curve
        // value of 3 with factor 2 and the opposite flag gives 10 - 6 = 4.
        float factor = PositionCurveMultiplier * (useOppositePosition ? -1 : 1);
        Transform.LocalPosition = restPosition + new Vector3(xPositionCurveAdd.At(t), yPositionCurveAdd.At(t), 0) * factor;
    }

    void SetRotation(float t)
    {
        float factor = RotationCurveMultiplier * (useOppositeRotation ? -1 : 1);
        Transform.LocalEuler = restEuler + new Vector3(
            useRotateX ? Turn(axisRandomizer.X) : 0, useRotateY ? Turn(axisRandomizer.Y) : 0, useRotateZ ? Turn(axisRandomizer.Z) : 0) * factor;

        // The phase shifts each axis along the same curve and wraps at animDuration: phase 1.5 at
        // t = 1 of 2 seconds reads the curve at 0.5.
        float Turn(float phase) => rotationCurveAdd.At(useRadomAxisRotation ? (phase + t) % animDuration : t);
    }

    void SetScale(float t)
    {
        // Unlike the other offsets, this replaces the rest scale: an axis resting at 3 with a
        // curve value of 0.5 becomes 0.5. The opposite flag makes the size negative; axes not in
        // use keep their rest scale.
        float size = scaleCurve.At(t) * ScaleCurveMultiplier * (useOppositeScale ? -1 : 1);
        Transform.LocalScale = new Vector3(useScaleX ? size : restScale.X, useScaleY ? size : restScale.Y, useScaleZ ? size : restScale.Z);
    }

    /// <summary>
    /// The others take the same local values, not offsets from rest poses of their own, and only
    /// for channels in use.
    /// </summary>
    void CopyPose(Transform other)
    {
        if (usePosition)
            other.LocalPosition = Transform.LocalPosition;
        if (useRotation)
            other.LocalRotation = Transform.LocalRotation;
        if (useScale)
            other.LocalScale = Transform.LocalScale;
    }

    void SetObjectState(int state)
    {
        if (state == lastState)
            return;
        // Stored before anything is switched, so a call for the same state made during the
        // switching returns at the check.
        lastState = state;
        stateObject?.SetActive(state == 1);
        stateObjectOpposite?.SetActive(state == 0);
        foreach (var graphic in switchedGraphics)
            graphic.Enabled = state == 1;
    }
}
