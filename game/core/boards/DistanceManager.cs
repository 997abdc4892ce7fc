using Tumble.UI;
using Utils.Localizations;

namespace Hurtle;

/// <summary>The bar at the top of a run: how far the player has come, and in a race his opponent.</summary>
public sealed class DistanceManager : SceneSingleton<DistanceManager>
{
    /// <summary>The ends of the bar; what rides along it goes from one x to the other.</summary>
    public Transform? startTrans, endTrans;

    public UiText? counterTxt, opponentCounterTxt;
    public Bar? barImage, opponentBarImage;

    /// <summary>What rides along the bar: for the player, and for his opponent.</summary>
    public List<Transform> middleObjects = [], opponentMiddleObjects = [];

    /// <summary>What is copied for each mark on the bar.</summary>
    public Transform? marker;

    readonly List<Transform> markerList = [];
    int currentDistance = -1, opponentCurrentDistance = -1;

    protected override void OnFirstFrame()
    {
        Transform.LocalPosition = Vector3.Zero;
        SetDistance(0, 1);
        SetOpponentDistance(0, 1);
    }

    public void SetDistance(int distance, int maxDistance)
    {
        if (distance == currentDistance || !Alive(this))
            return;
        currentDistance = GameRules.Now.DistanceNeverFalls ? Math.Max(distance, currentDistance) : distance;
        if (GameRules.Now.DistanceStaysPositive)
            currentDistance = Math.Max(currentDistance, 0);
        SetTextParameter.SetValueTxt(counterTxt, currentDistance, "", "");
        Ride(barImage, middleObjects, distance, maxDistance);
    }

    public void SetOpponentDistance(int distance, int maxDistance)
    {
        if (distance == opponentCurrentDistance || !Alive(this))
            return;
        opponentCurrentDistance = distance;
        SetTextParameter.SetValueTxt(opponentCounterTxt, distance, "", "");
        Ride(opponentBarImage, opponentMiddleObjects, distance, maxDistance);
    }

    /// <summary>One mark for each distance; marks of an earlier call that are too many are put away.</summary>
    public void SetMarkers(IReadOnlyList<float> markers, float maxDistance)
    {
        if (!Alive(marker) || !Alive(startTrans) || !Alive(endTrans))
            return;
        for (int i = 0; i < markers.Count; i++)
        {
            if (i == markerList.Count)
                markerList.Add(i == 0 ? marker : marker.Object.Clone(marker.Object.Parent).Transform);
            float part = maxDistance > 0 ? markers[i] / maxDistance : 0;
            markerList[i].LocalPosition = marker.LocalPosition.WithX(Ease.Mix(startTrans.LocalPosition.X, endTrans.LocalPosition.X, part));
            markerList[i].Object.SetActive(true);
        }
        for (int i = markers.Count; i < markerList.Count; i++)
            markerList[i].Object.SetActive(false);
    }

    void Ride(Bar? bar, List<Transform> riders, int distance, int maxDistance)
    {
        if (maxDistance <= 0)
            return;
        float part = distance / (float)maxDistance;
        if (Alive(bar))
            bar.value = part;
        if (!Alive(startTrans) || !Alive(endTrans))
            return;
        float x = Ease.Mix(startTrans.LocalPosition.X, endTrans.LocalPosition.X, part);
        foreach (var rider in riders)
            rider.LocalPosition = rider.LocalPosition.WithX(x);
    }
}
