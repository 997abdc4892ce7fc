namespace Tumble.Audio;

/// <summary>Takes the mix somewhere: to a device, to a file, or nowhere.</summary>
public interface ISoundOutput : IDisposable
{
    /// <summary>Once a game frame, after all that the frame asked for has begun. A device that fetches its sound by itself has nothing to do here.</summary>
    void OnFrame(Mixer mixer);
}

/// <summary>No device: sounds run with the game's frames, however fast those come.</summary>
public sealed class SilentOutput : ISoundOutput
{
    public void OnFrame(Mixer mixer) => mixer.Skip(Mixer.Rate / 60);

    public void Dispose() { }
}
