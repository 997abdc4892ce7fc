using Hurtle.Ragdolls;
using static Tumble.Objects.EngineObject;

namespace Hurtle.Cameras;

/// <summary>A hero takes off: for a moment one sees his face, and behind him where he comes from. Then the camera flies on behind him.</summary>
public sealed class TakeOffCut : Cut
{
    /// <summary>Real seconds after his jump from which on it is shown, and for how long; with 0 he is seen from behind all the time.</summary>
    public float after = 0.25f, seconds;

    /// <summary>The rig's turn, in degrees, metres from him, and by how much he is above the middle of the picture.</summary>
    public Vector3 turn = new(-88, 158, 0);
    public float distance = 2.9f, above = 0.1f;

    double start;
    float usual;
    bool isShown;

    internal override bool FollowsHead => true;

    public void Begin() => (IsOn, isShown, start) = (seconds > 0, false, Clock.RealTime);

    public override bool Frame()
    {
        float since = Clock.RealSince(start);
        if (since < after)
            return false;
        if (since > after + seconds || !GameManager.inGameplay || !Alive(Rig.target) || RagdollController.firstHitDone || RagdollSkeleton.WasSlowMotion)
        {
            End();
            if (isShown)
            {
                Rig.Cam.fieldOfView = usual;
                Rig.CutToView();
            }
            return false;
        }
        if (!isShown)
        {
            (isShown, usual) = (true, Rig.Cam.fieldOfView);
            Rig.CutSight();
        }
        Rig.Cam.fieldOfView = NearView;
        Rig.Show(Rig.target!.Position - above * Vector3.UnitY, turn, distance * Vector3.UnitY);
        return true;
    }
}
