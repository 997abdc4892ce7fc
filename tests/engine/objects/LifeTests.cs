/*
 * Checks the order in which objects and components are created, switched, run and destroyed, alone
 * and together with their scene. The tests build objects, let the clock run with Frames or Seconds
 * and compare what Witness and the small components below have written down or counted. Destroying
 * an object and loading or unloading a scene are finished only by a frame, so a test has to run
 * one before it looks at the result. Scenes.Builder, the log event and the Witness diary are
 * static, so tests clear them or put them back.
 */
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Tumble.Tests.Objects;

public class LifeTests : EngineTest
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each one starts with an empty shared diary.
    /// </summary>
    public LifeTests() => Witness.Diary.Clear();

    [Fact]
    public void A_template_comes_to_life_only_when_all_of_it_exists()
    {
        // Until Release, added components get no callbacks, so the whole tree can be put together
        // first.
        Birth.Hold();
        var parent = new SceneObject("parent");
        parent.Add<LooksForOthers>();
        var child = new SceneObject("child");
        child.SetParent(parent);
        child.Add<Witness>();
        var sleeper = new SceneObject("sleeper");
        sleeper.SetParent(parent);
        sleeper.Add<Witness>();
        // Switched off before the release, the sleeper stays out of it; its creation is made up
        // for when it is first switched on.
        sleeper.SetActive(false);
        Assert.Empty(Witness.Diary);
        Birth.Release(parent);

        Assert.True(parent.Get<LooksForOthers>()!.foundWitness);
        Assert.Equal(["child: created", "child: enabled"], Witness.Diary);
        sleeper.SetActive(true);
        Assert.Equal(["sleeper: created", "sleeper: enabled"], Witness.Diary[2..]);
        Frames(1);
        // The first frame is not part of being enabled but waits for the next frame that runs.
        Assert.Equal(["child: first frame", "sleeper: first frame"], Witness.Diary[4..]);
    }

    class AlwaysFails : Component
    {
        protected internal override void OnFrame() => throw new InvalidOperationException("on purpose");
    }

    [Fact]
    public void What_fails_in_each_frame_is_told_once_and_counted_at_the_end()
    {
        var lines = new List<string>();
        // The event is static, so Note has to be taken off again or it would go on collecting
        // lines from later tests.
        EngineLog.Written += Note;
        new SceneObject().Add<AlwaysFails>();
        Frames(40);
        Guard.TellCounts();
        EngineLog.Written -= Note;

        // Of 40 equal failures just two lines remain: the first one with its message, and the sum
        // that TellCounts writes.
        Assert.Collection(lines, first => Assert.Contains("on purpose", first), count => Assert.Contains("AlwaysFails failed 40 times", count));
        ExpectError("AlwaysFails failed");

        void Note(LogLevel level, string line) => lines.Add(line);
    }

    class LooksForOthers : Component
    {
        public bool foundWitness;
        /// <summary>
        /// The pattern matches only if the other component can already be found and has not been
        /// created yet, which is the state that a held tree must be in when its first OnCreated
        /// runs.
        /// </summary>
        protected internal override void OnCreated() => foundWitness = Find.First<Witness>() is { isCreated: false };
    }

    [Fact]
    public void All_components_are_created_even_if_the_first_switches_the_object_off()
    {
        Birth.Hold();
        var o = new SceneObject("o");
        o.Add<SwitchesOff>();
        var witness = o.Add<Witness>();
        Birth.Release(o);

        // The first component switches the object off before the witness has had its turn. The
        // witness is created all the same, but gets no "enabled".
        Assert.Equal(["created"], witness.diary);
    }

    class SwitchesOff : Component
    {
        protected internal override void OnCreated() => Object.SetActive(false);
    }

    [Fact]
    public void Who_switches_itself_on_while_it_is_created_is_enabled_when_that_is_done()
    {
        Birth.Hold();
        var o = new SceneObject("o");
        var late = o.Add<SwitchesItselfOn>();
        late.Enabled = false;
        Birth.Release(o);

        // Setting Enabled inside OnCreated must not call OnEnabled on the spot, or "enabled" would
        // stand between the two other entries.
        Assert.Equal(["begins", "is created", "enabled"], late.diary);
    }

    class SwitchesItselfOn : Component
    {
        public List<string> diary = [];

        protected internal override void OnCreated()
        {
            diary.Add("begins");
            Enabled = true;
            diary.Add("is created");
        }

        protected internal override void OnEnabled() => diary.Add("enabled");
    }

    [Fact]
    public void A_disabled_component_loses_its_steps_and_keeps_its_routines_and_delayed_calls()
    {
        var busy = new SceneObject().Add<Busy>();
        busy.Run(busy.Count());
        busy.Later(busy.Call, 0.1f);
        busy.Enabled = false;
        Seconds(0.5f);

        // The routine runs to its first yield as soon as it is started, then once in each of the
        // 30 frames of half a second: 1 + 30 = 31. The delayed call comes too, though the
        // component is disabled.
        Assert.Equal((0, 0, 0, 31, 1), (busy.steps, busy.frames, busy.lates, busy.counted, busy.calls));
    }

    [Fact]
    public void An_inactive_object_loses_its_routines_and_keeps_its_delayed_calls()
    {
        var busy = new SceneObject().Add<Busy>();
        var routine = busy.Run(busy.Count());
        busy.Later(busy.Call, 0.1f);
        busy.Object.SetActive(false);
        Seconds(0.5f);

        // The routine counted once when it was started and then ended for good, while the delayed
        // call still came.
        Assert.Equal((0, 1, 1, true), (busy.frames, busy.counted, busy.calls, routine.IsDone));
        busy.Object.SetActive(true);
        Frames(6);
        // Six frames last 0.1 s, which holds five steps of 0.02 s. The count stays at 1, because
        // switching the object on doesn't bring its routine back.
        Assert.Equal((6, 6, 5, 1), (busy.frames, busy.lates, busy.steps, busy.counted));
    }

    class Busy : Component
    {
        public int steps, frames, lates, counted, calls;
        protected internal override void OnStep() => steps++;
        protected internal override void OnFrame() => frames++;
        protected internal override void OnLateFrame() => lates++;
        public void Call() => calls++;
        /// <summary>
        /// Never ends by itself, so the count tells for how many frames the engine kept the routine
        /// going.
        /// </summary>
        public System.Collections.IEnumerator Count()
        {
            while (true)
            {
                counted++;
                yield return null;
            }
        }
    }

    [Fact]
    public void A_destroyed_object_reads_as_absent_at_once_and_says_goodbye_at_the_frames_end()
    {
        var parent = new SceneObject("parent");
        var child = new SceneObject("child");
        child.SetParent(parent);
        var witness = child.Add<Witness>();
        EngineObject.Destroy(parent);

        // The comparison with null is true for a destroyed object although the reference is still
        // there; that is why the diary can be read below. The ?. operator looks only at the
        // reference, so OrNull has to come before it.
        Assert.True(child == null);
        Assert.True(witness == null);
        Assert.Null(witness.OrNull()?.Object);
        Assert.Null(Find.First<Witness>());
        Assert.Equal(["created", "enabled"], witness!.diary);
        Frames(1);
        // The callbacks of the destruction come with the frame, not with the call to Destroy.
        Assert.Equal(["created", "enabled", "disabled", "destroyed"], witness.diary);
    }

    [Fact]
    public void Replacing_the_scene_ends_the_old_one_before_the_new_one_is_built()
    {
        // The builder fills a scene and returns whether it could; its note in the diary shows when
        // it runs between the callbacks of the old and the new scene.
        Scenes.Builder = scene =>
        {
            Witness.Diary.Add("building " + scene.Name);
            new SceneObject(scene.Name).Add<Witness>();
            return scene.Name != "Nowhere";
        };
        Scenes.Load("Main");
        Scenes.Load("Level", additive: true);
        Frames(1);
        // Without Persist this object would belong to the active scene and go with it.
        var kept = new SceneObject("kept");
        kept.Persist();
        Witness.Diary.Clear();
        Scenes.Load("Main");
        Frames(1);

        // The old scenes still get the whole frame, with their first-frame callbacks, before they
        // end. Load without additive ends both of them, and only then is the new one built.
        Assert.Equal(["Main: first frame", "Level: first frame", "Main: disabled", "Main: destroyed", "Level: disabled", "Level: destroyed",
            "building Main", "Main: created", "Main: enabled"], Witness.Diary);
        Assert.True(EngineObject.Alive(kept));
        Assert.Equal("Main", Scenes.Active.Name);

        var nowhere = Scenes.Load("Nowhere", additive: true);
        Frames(1);
        // A load that fails is done as well, so a caller has to ask for Succeeded too.
        Assert.Equal((true, false), (nowhere.IsDone, nowhere.Succeeded));
        var takenBack = Scenes.Load("Level", additive: true);
        // Taken back before a frame has run, the load is done but never gets a scene.
        takenBack.Cancel();
        Frames(1);
        Assert.Equal((true, null, null), (takenBack.IsDone, takenBack.Scene, Scenes.Find("Level")));
        ExpectError("no readable scene \"Nowhere\"");
        // The builder is static, so it must not stay behind for other tests.
        Scenes.Builder = _ => false;
    }

    [Fact]
    public void Each_unload_by_name_takes_a_scene_of_its_own()
    {
        Scenes.Builder = _ => true;
        Scenes.Load("Main");
        Scenes.Load("Level", additive: true);
        Scenes.Load("Level", additive: true);
        Frames(1);
        Scenes.Unload("Level");
        // The scene that is leaving stays in Open until the frame, so both levels are still listed
        // here. The second Unload must not pick the same one again, or one level would be left
        // after the frame.
        Assert.Same(Scenes.Open[^2], Scenes.Find("Level"));
        Scenes.Unload("Level");
        Frames(1);

        Assert.Null(Scenes.Find("Level"));
        Scenes.Builder = _ => false;
    }

    [Fact]
    public void What_is_destroyed_cannot_be_saved_any_more()
    {
        var parent = new SceneObject("parent");
        var child = new SceneObject("child");
        child.SetParent(parent);
        EngineObject.Destroy(child);
        // Persist comes too late here: it must neither bring the child back nor move it to the
        // persistent scene.
        child.Persist();
        Frames(1);

        Assert.Empty(Scenes.Persistent.Roots);
        Assert.Empty(parent.Children);
    }

    [Fact]
    public void One_failing_component_does_not_stop_the_others()
    {
        // The failing component is added first, so that the other one has its turn after the
        // exception.
        new SceneObject().Add<Fails>();
        var busy = new SceneObject().Add<Busy>();
        Frames(3);

        Assert.Equal(3, busy.frames);
        ExpectError("Fails failed");
    }

    class Fails : Component
    {
        protected internal override void OnFrame() => throw new InvalidOperationException("on purpose");
    }

    [Fact]
    public void Who_is_switched_back_on_during_a_frame_waits_for_its_first_frame()
    {
        // The waker is made first, so its OnFrame switches the other one on in the middle of frame
        // 1. That one must wait for frame 2, where its first frame comes before its ordinary one.
        var waker = new SceneObject().Add<Wakes>();
        var late = new SceneObject().Add<FirstThenFrames>();
        late.Enabled = false;
        waker.other = late;
        Frames(2);

        Assert.Equal(["first frame", "frame"], late.diary);
    }

    class Wakes : Component
    {
        public Component? other;
        protected internal override void OnFrame() => other!.Enabled = true;
    }

    class FirstThenFrames : Component
    {
        public List<string> diary = [];
        protected internal override void OnFirstFrame() => diary.Add("first frame");
        protected internal override void OnFrame() => diary.Add("frame");
    }

    [Fact]
    public void What_is_made_while_a_scene_goes_goes_with_it()
    {
        Scenes.Builder = _ => true;
        Scenes.Load("Old");
        Frames(1);
        // The vase belongs to the scene Old and makes its piece only while that scene is being
        // destroyed. The piece must not slip over into the new scene, so it goes through its whole
        // life within the same change.
        var broken = new SceneObject("vase").Add<Breaks>();
        Scenes.Load("New");
        Frames(1);

        Assert.False(EngineObject.Alive(broken.piece));
        Assert.Equal(["piece: created", "piece: enabled", "piece: disabled", "piece: destroyed"], Witness.Diary);
        Scenes.Builder = _ => false;
    }

    class Breaks : Component
    {
        public Witness? piece;
        protected internal override void OnDestroyed() => piece = new SceneObject("piece").Add<Witness>();
    }

    class Sign : Component
    {
        /// <summary>
        /// Starts as an empty text and not as null, so that the null of the first call can be told
        /// from no call.
        /// </summary>
        public string? text = "";
        public void Write(string? newText) => text = newText;
    }

    [Fact]
    public void An_authored_call_gets_nothing_where_the_event_sends_nothing()
    {
        var sign = new SceneObject().Add<Sign>();
        var changed = new AuthoredEvent<string?> { calls = [new AuthoredCall { target = sign, method = "Write" }] };
        changed.Invoke(null);
        Assert.Null(sign.text);
        changed.Invoke("open");
        Assert.Equal("open", sign.text);
        // Null again after "open" shows that the value of an earlier call isn't used once more.
        changed.Invoke(null);
        Assert.Null(sign.text);
    }

    [Fact]
    public void Who_listens_without_the_value_hears_an_event_that_sends_one()
    {
        var opened = new AuthoredEvent<int>();
        var heard = new List<string>();
        // Both kinds of listener are called in the order in which they were added.
        opened.Add(() => heard.Add("opened"));
        opened.Add(value => heard.Add($"opened {value}"));
        opened.Invoke(3);
        Assert.Equal(["opened", "opened 3"], heard);
    }
}
