/*
 * Opens a legal page at a press: the base class wires the button, hides or shows it through
 * Core.WhenReady and looks the address up anew at each use, while the subclasses only choose which
 * address.
 */
using Talvori.Links;
using Talvori.Metadata;
using Tumble.UI;

namespace Hurtle.Services;

/// <summary>Leads to a page of the publisher. It is there only if the build's configuration names the page.</summary>
public abstract class LegalPageButton : Component
{
    protected abstract string FindUrl(IApplicationMetadataService service);

    /// <summary>
    /// Without the service the address is empty, which counts as no page.
    /// </summary>
    string Url => Core.GetService<IApplicationMetadataService>() is { } service ? FindUrl(service) : "";

    protected override void OnFirstFrame()
    {
        Get<Button>()?.clicked.Add(Open);
        Core.WhenReady(HideWithoutPage);
    }

    void HideWithoutPage()
    {
        // The button may be destroyed before Core calls back.
        if (Alive(this))
            Object.SetActive(Url.Length > 0);
    }

    void Open()
    {
        Core.Audio?.Play("Button_Click");
        if (Url is { Length: > 0 } url)
            Links.OpenPage(url);
    }
}

public sealed class PrivacyPolicyButton : LegalPageButton
{
    protected override string FindUrl(IApplicationMetadataService service) => service.GetPrivacyPolicyUrl();
}

public sealed class TermsOfServiceButton : LegalPageButton
{
    protected override string FindUrl(IApplicationMetadataService service) => service.GetTermsOfServiceUrl();
}
