using Tumble.UI;

namespace Utils.Socials;

/// <summary>Leads to the game's page on a network; there only while the game has one.</summary>
public sealed class SocialButton : Component
{
    public SocialTypeEnum socialType = SocialTypeEnum.NONE;

    /// <summary>What comes and goes; without one the button itself.</summary>
    public SceneObject? customParentObject;

    protected override void OnCreated()
    {
        Get<Button>()?.clicked.Add(Clicked);
        SocialController.IsReadyEvent += Refresh;
        Refresh();
    }

    protected override void OnDestroyed() => SocialController.IsReadyEvent -= Refresh;

    void Refresh() => (customParentObject.OrNull() ?? Object).SetActive(SocialController.IsReady && SocialController.Instance?.GetButtonState(socialType) == true);

    void Clicked() => SocialController.Instance?.ShowSocial(socialType);
}
