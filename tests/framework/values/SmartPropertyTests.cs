/*
 * Checks SmartProperty, a value that tells its listeners of changes, both through its typed events
 * and through the untyped ISmartProperty.
 */
namespace Talvori.Tests.Values;

public class SmartPropertyTests : FrameworkTest
{
    [Fact]
    public void A_change_is_told_to_the_typed_listeners_first()
    {
        var diary = new List<string>();
        // The listeners subscribe in the reverse of the order in which they are told, which shows
        // that the property sets the order and not the time of subscribing.
        var volume = new SmartProperty<float>(1);
        ((ISmartProperty)volume).ValueChanged += p => diary.Add($"untyped {p.Value}");
        volume.ValueChangedFrom += (now, before) => diary.Add($"{now} from {before}");
        volume.ValueChanged += now => diary.Add($"now {now}");

        volume.Value = 1;
        Assert.Empty(diary);

        volume.Value = 2;
        Assert.Equal(["now 2", "2 from 1", "untyped 2"], diary);
    }

    [Fact]
    public void A_number_that_is_none_equals_itself()
    {
        // NaN == NaN is false in C#, so the property has to compare with Equals, or each such
        // assignment would count as a change.
        var property = new SmartProperty<float>(float.NaN);
        property.ValueChanged += _ => Assert.Fail("NaN to NaN is no change");
        property.Value = float.NaN;
    }

    [Fact]
    public void A_quiet_update_can_be_told_later()
    {
        var property = new SmartProperty<string>("a");
        var heard = new List<string>();
        property.ValueChangedFrom += (now, before) => heard.Add(now + before);

        Assert.True(property.Update("b"));
        Assert.False(property.Update("b"));
        Assert.Empty(heard);

        // Update stored "b" without a word, so the caller must hand over the earlier value for the
        // listeners.
        property.SendUpdateEvent("a");
        Assert.Equal(["ba"], heard);
    }

    [Fact]
    public void The_untyped_face_takes_only_the_type_of_the_property()
    {
        ISmartProperty untyped = new SmartProperty<int>(3);
        Assert.Throws<InvalidCastException>(() => untyped.Value = "4");
        // Unboxing null to an int throws this exception; the value of 3 survives both attempts.
        Assert.Throws<NullReferenceException>(() => untyped.Value = null);
        Assert.Equal(3, untyped.Value);
    }

    [Fact]
    public void A_missing_property_reads_as_the_default()
    {
        // The implicit conversion accepts a property that is null and returns the default of its
        // type.
        int number = (SmartProperty<int>?)null;
        string text = (SmartProperty<string>?)null;
        Assert.Equal(0, number);
        Assert.Null(text);
        Assert.Equal("null", new SmartProperty<string>().ToString());
    }
}
