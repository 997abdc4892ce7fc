using Tumble.Audio;

namespace Hurtle.Audio;

/// <summary>A film crew that calls at the level's start, and cheers or sighs at the run's end.</summary>
public sealed class MovieCrewSounds : Component
{
    public AudioClip[] levelStart = [], levelFail = [], levelWin = [];

    /// <summary>For each level whether they call at its start. None do if it is shorter than the list of levels.</summary>
    public bool[] useStartSound = [];

    AudioSource audioSource = null!;

    protected override void OnFirstFrame()
    {
        audioSource = Object.Add<AudioSource>();
        GameManager.Instance?.OnGameplayStop.Add(React);
        Run(Call());
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStop.Remove(React);

    IEnumerator Call()
    {
        yield return Wait.RealSeconds(Dice.Looks.Real(1, 2));
        if (useStartSound.Length >= LevelSelectController.Instance?.levelParameters.Count && useStartSound[LevelSelectController.CurrentLevelIndex])
            PlayOneOf(levelStart);
    }

    void React() => PlayOneOf(GameManager.win ? levelWin : levelFail);

    void PlayOneOf(AudioClip[] clips)
    {
        if (clips.Length == 0 || !SfxManager.AudioEnabled)
            return;
        audioSource.Clip = Dice.Looks.Pick(clips);
        audioSource.Play();
    }
}
