namespace Talvori.UI.Internal
{
    /// <summary>A text on the screen or in the world that follows the player's language.</summary>
    public interface ILabel
    {
        /// <summary>Shows the translation of a key; {0}, {1} ... in it stand for the parameters.</summary>
        void SetText(string key, params ReadOnlySpan<string> parameters);

        /// <summary>Shows a text as it is: a name, a number.</summary>
        void SetTextDirectly(string text, params ReadOnlySpan<string> parameters);

        /// <summary>Changes one parameter of what is shown.</summary>
        void SetParameter(int index, string value);
        void SetParameters(params ReadOnlySpan<string> parameters);
    }
}

namespace Talvori
{
    public interface IContentContainer<T>
    {
        T Content { get; set; }
    }
}
