using Tumble.Content;
using Tumble.UI;

namespace Hurtle.Services;

/// <summary>
/// Shows one page over all screens, also while the game behind it stands still and takes no touch. It outlives loads of "Main". The back key
/// presses the page's own <see cref="BackButtonHandler"/>.
/// </summary>
public sealed class PageLayer : Component
{
    internal const int AboveAll = 100;

    static PageLayer? instance;
    SceneObject? page;
    EventSystem? touch;

    public static bool IsOpen => Alive(instance) && Alive(instance!.page);

    /// <summary>Null, and a line in the log, without such a template. A page that is open gives way.</summary>
    /// <param name="template">Of a page that fills the screen.</param>
    public static SceneObject? Open(string template)
    {
        Close();
        instance = Alive(instance) ? instance : Make();
        if (Templates.Instantiate(template, instance!.Object) is not { } page)
            return null;
        instance.page = page;
        var moving = page.AllInChildren<GuiRectAnim>();
        moving.HideImmediately();
        moving.Show();
        instance.touch = instance.Object.Add<EventSystem>();   // the game's own may be switched off meanwhile
        Report.Write("Page", ("name", template));
        return page;
    }

    /// <summary>The page fades, and takes no touch any more.</summary>
    public static void Close()
    {
        if (!IsOpen)
            return;
        instance!.page!.Add<FadesAway>();
        instance.page = null;
        Destroy(instance.touch);
        Report.Write("Page", ("name", ""));
    }

    /// <summary>Whether it is on the page that is open.</summary>
    internal static bool Holds(Component component) => IsOpen && component.Object.IsBelow(instance!.page!);

    static PageLayer Make() => MakeCanvas(nameof(PageLayer), AboveAll).Add<PageLayer>();

    /// <summary>One that outlives loads of "Main".</summary>
    internal static SceneObject MakeCanvas(string name, int order)
    {
        var paper = new RectTransform();
        var home = new SceneObject(name, paper);
        paper.Mirrors = true;
        home.Persist();
        home.Add<Canvas>().order = order;
        return home;
    }

    internal static void Reset() => instance = null;
}
