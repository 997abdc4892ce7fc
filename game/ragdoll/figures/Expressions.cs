using Tumble.Animation;

namespace Hurtle.Ragdolls;

/// <summary>On a figure whose eyes, lids and mouths are parts of their own: his face says what his clip is about.</summary>
public sealed class Expressions : Component
{
    public sealed class Mood
    {
        /// <summary>Clips during which he looks like that.</summary>
        public List<string> clips = [];

        /// <summary>The mouth that shows.</summary>
        public string mouth = "Grin";

        /// <summary>Degrees of his lids: -62 is amazed, -30 awake, 26 tired; and of their tilt: above 0 he is cross, below it afraid.</summary>
        public float lids = -40, worry;

        /// <summary>Degrees by which his eyes look down, and at his nose.</summary>
        public float down, squint;
    }

    /// <summary>The first one is for all clips that no other names.</summary>
    public List<Mood> moods = [new()];

    public Transform pupilL = null!, pupilR = null!, lidL = null!, lidR = null!;
    public List<SceneObject> mouths = [];

    /// <summary>How fast his lids follow, a second.</summary>
    const float Rate = 16;

    readonly List<(ClipState Clip, Mood Mood)> told = [];
    bool[] played = [];
    Mood shown = null!;
    float lids, worry;

    protected override void OnFirstFrame()
    {
        var player = Get<ClipPlayer>()!;
        foreach (string name in player.Names)
            told.Add((player[name]!, moods.Find(mood => mood.clips.Contains(name)) ?? moods[0]));
        played = new bool[told.Count];
        Wear(moods[0]);
        (lids, worry) = (shown.lids, shown.worry);
    }

    protected override void OnLateFrame()
    {
        for (int i = 0; i < played.Length; i++)
        {
            var (clip, mood) = told[i];
            if (clip.IsPlaying && !played[i] && mood != shown)   // others may still fade out below it
                Wear(mood);
            played[i] = clip.IsPlaying;
        }
        float share = MathF.Min(Rate * Clock.UnscaledDelta, 1);
        (lids, worry) = (Ease.Mix(lids, shown.lids, share), Ease.Mix(worry, shown.worry, share));
        lidL.LocalRotation = Angles.ToTurn(lids, 0, -worry);
        lidR.LocalRotation = Angles.ToTurn(lids, 0, worry);
    }

    void Wear(Mood mood)
    {
        shown = mood;
        foreach (var mouth in mouths)
            mouth.SetActive(mouth.Name == mood.mouth);
        pupilL.LocalRotation = Angles.ToTurn(mood.down, mood.squint, 0);
        pupilR.LocalRotation = Angles.ToTurn(mood.down, -mood.squint, 0);
    }
}
