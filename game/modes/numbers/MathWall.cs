using Hurtle.Levels;
using Tumble.Drawing;
using Tumble.Physics;
using Tumble.UI;

namespace Hurtle.Modes.Numbers;

/// <summary>A gate with a number.</summary>
public sealed class MathWall : Component, ITriggerEntered
{
    /// <summary>Seconds for which a pane falls that nobody took.</summary>
    const float Fall = 1.5f;

    /// <summary>The text for the number. Texts below it, such as its shadow, show the same.</summary>
    public WorldText? wallIndicator;

    /// <summary>The pane; the frame takes its colour.</summary>
    public MeshRenderer? rend;

    Action<MathActionParams, Transform>? mathActionMethod;
    bool isInited, isTriggered;

    [NotStored] public MathActionParams? mathActionParams;

    public Vector3 Pos => Transform.Position;
    internal Vector3 Middle => rend.OrNull()?.Bounds.Centre ?? Pos;

    public void Init(Action<MathActionParams, Transform> doMath)
    {
        if (isInited)
            return;
        isInited = true;
        mathActionMethod = doMath;
        wallIndicator ??= Object.InChildren<WorldText>();
        rend ??= Object.InChildren<MeshRenderer>();
    }

    public void SetWall(MathActionParams action, Material material)
    {
        mathActionParams = action;
        foreach (var text in Object.AllInChildren<WorldText>())
            text.Text = $"{action}";
        foreach (var part in Object.AllInChildren<MeshRenderer>())
            part.paint = material.colour with { A = 1 };
        if (Alive(rend))
            rend.SharedMaterials = [material];
    }

    /// <summary>Counts only the first thing that ever comes: whatever flew ahead of the vehicle has taken the wall with it.</summary>
    public void OnTriggerEntered(Collider other)
    {
        if (isTriggered || Player.IsBumper(other))
            return;
        isTriggered = true;
        if (Player.IsOnVehicleLayer(other) && mathActionParams is not null)
            mathActionMethod?.Invoke(mathActionParams, other.Transform);
    }

    /// <summary>Lets the pane fall out of its frame.</summary>
    internal void Drop()
    {
        if (!Alive(rend))
            return;
        var pane = rend.Object;
        pane.SetParent(null);
        pane.Add<Body>().AngularVelocity = new Vector3(Dice.Real(1, 3), 0, 0);
        Later(() => Destroy(pane), Fall);
    }
}
