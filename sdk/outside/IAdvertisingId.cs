namespace Talvori.Sdks;

/// <summary>The identifier by which advertisers know a device.</summary>
public interface IAdvertisingId
{
    /// <summary>Answers once: whether the player limits tracking, the identifier, and an error or an empty text.</summary>
    void Fetch(Action<bool, string, string> answer);
}
