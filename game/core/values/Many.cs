/*
 * Applies one action to the living entries of a list, in list order, so that callers need no null
 * checks of their own. The overloads for animations only pick the action and leave the walk to
 * Each; SetActive has its own loop, as it passes a flag on.
 */
namespace Hurtle;

/// <summary>What things of a scene do together. Those that are gone by now are left out.</summary>
public static class Many
{
    public static void SetActive(this IReadOnlyList<SceneObject?> objects, bool active)
    {
        for (int i = 0; i < objects.Count; i++)
            objects[i].OrNull()?.SetActive(active);
    }

    public static void Show(this IReadOnlyList<GuiRectAnim?> anims) => Each(anims, static anim => anim.Show());
    public static void Hide(this IReadOnlyList<GuiRectAnim?> anims) => Each(anims, static anim => anim.Hide());
    public static void ShowImmediately(this IReadOnlyList<GuiRectAnim?> anims) => Each(anims, static anim => anim.ShowImmediately());
    public static void HideImmediately(this IReadOnlyList<GuiRectAnim?> anims) => Each(anims, static anim => anim.HideImmediately());

    public static void Show(this IReadOnlyList<GuiImageAnim?> anims) => Each(anims, static anim => anim.Show());
    public static void Hide(this IReadOnlyList<GuiImageAnim?> anims) => Each(anims, static anim => anim.Hide());
    public static void ShowImmediately(this IReadOnlyList<GuiImageAnim?> anims) => Each(anims, static anim => anim.ShowWithoutAnim());
    public static void HideImmediately(this IReadOnlyList<GuiImageAnim?> anims) => Each(anims, static anim => anim.HideImmediately());

    /// <summary>
    /// Walks by index and reads Count anew each time, so an action that changes the list raises no
    /// enumeration error, though entries that move up may be skipped.
    /// </summary>
    static void Each<T>(IReadOnlyList<T?> all, Action<T> act) where T : Component
    {
        for (int i = 0; i < all.Count; i++)
            if (all[i].OrNull() is { } one)
                act(one);
    }
}
