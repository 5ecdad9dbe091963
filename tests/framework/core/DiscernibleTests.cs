/*
 * Exercises observable values: plain holders, optional ones, lists, and the wrappers and
 * converters that follow another observable. Holders compare an update with the current value and
 * raise their events only if it differs, OnValueChanged before OnObservableChanged. Wrappers and
 * converters pass on the changes of their source by the same rule, also when the source itself is
 * exchanged. The tests write what the handlers receive to a shared log and compare it with the
 * expected entries.
 */
using Kestra.Vantrel.Util;
using R3;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public class DiscernibleTests
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test, so every test starts with an empty
    /// log.
    /// </summary>
    readonly List<string> log = [];

    /// <summary>Logs "OLD -> NEW". Each side is a value and whether there is one: 0/False means that there is no value.</summary>
    void Record<T>(DiscernibleChangedEvent<T> e, IDiscernible<T> sender) =>
        log.Add($"{e.PreviousValue}/{e.HadPreviousValue} -> {e.NewValue}/{e.HasNewValue}");

    /// <summary>
    /// Empties the log as well, so that the next check sees only entries added after this call.
    /// </summary>
    string[] TakeLog()
    {
        // The copy has to be made before Clear, which would empty the returned entries otherwise.
        string[] entries = [.. log];
        log.Clear();
        return entries;
    }

    [Fact]
    public void A_DiscernibleStruct_reports_only_real_changes_and_raises_OnValueChanged_first()
    {
        // NaN == NaN is false in C#, so a holder that compared with == would report the update to
        // NaN below as a change.
        var holder = new DiscernibleStruct<float>(float.NaN);
        // Through the base interface, handlers get an IDiscernible as sender, and through the
        // class an IDiscernibleValue. The handler has to be removed through the same interface
        // that it was added with.
        IDiscernible<float> asBaseInterface = holder;
        asBaseInterface.OnObservableChanged += Record;
        holder.OnObservableChanged += (_, sender) => log.Add(ReferenceEquals(holder, sender) ? "second" : "wrong sender");
        // The event that passes nothing.
        holder.OnValueChanged += () => log.Add("plain");

        holder.UpdateValue(float.NaN);
        Assert.Empty(log);
        holder.UpdateValue(1);
        // "plain" was subscribed last but comes first, because OnValueChanged is raised before the
        // other event.
        Assert.Equal(["plain", "NaN/True -> 1/True", "second"], TakeLog());

        asBaseInterface.OnObservableChanged -= Record;
        holder.UpdateValue(2);
        Assert.Equal(["plain", "second"], TakeLog());
    }

    [Fact]
    public void An_update_within_a_change_handler_is_reported_first_and_both_reports_end_in_its_value()
    {
        var holder = new DiscernibleStruct<int>();
        // The condition ends the recursion: the inner update to 5 calls this handler again, which
        // then does nothing.
        holder.OnValueChanged += () => { if (holder.Current == 1) holder.UpdateValue(5); };
        holder.OnObservableChanged += Record;

        holder.UpdateValue(1);

        // The inner update is reported completely while the outer one is still raising
        // OnValueChanged. The outer report follows with its own previous value, 0, but with the
        // value that is current by then, 5. No handler of OnObservableChanged gets 1 as the new
        // value.
        Assert.Equal(["1/True -> 5/True", "0/True -> 5/True"], log);
    }

    [Fact]
    public void A_handler_removed_while_a_change_is_reported_still_receives_that_change()
    {
        var holder = new DiscernibleStruct<int>();
        // Kept in a variable because removing a handler needs an equal delegate, and a second
        // lambda with the same body wouldn't be one.
        DiscernibleChanged<int, IDiscernibleValue<int>> removedHandler = (_, _) => log.Add("second");
        holder.OnObservableChanged += (_, _) => holder.OnObservableChanged -= removedHandler;
        holder.OnObservableChanged += removedHandler;

        holder.UpdateValue(1);
        holder.UpdateValue(2);

        // Delegates are immutable, so removing a handler doesn't affect the invocation that is
        // already running. The update to 1 therefore still reaches it, and the update to 2
        // doesn't.
        Assert.Equal(["second"], log);
    }

    [Fact]
    public void Gaining_or_losing_a_value_counts_as_a_change()
    {
        var optional = new DiscernibleNullableStruct<int>();
        optional.OnObservableChanged += Record;
        optional.UpdateValue(null);
        optional.UpdateValue(0);
        optional.UpdateValue(null);
        Assert.False(optional.HasCurrentValue());
        // Updating from null to null was no change. 0 is a value of its own and differs from
        // having none, although both are logged as 0.
        Assert.Equal(["0/False -> 0/True", "0/True -> 0/False"], TakeLog());

        var text = new DiscernibleClass<string>("a");
        text.OnObservableChanged += Record;
        // An equal text, but another object.
        text.UpdateValue(new string('a', 1));
        text.UpdateValue(null);
        text.UpdateValue(null);
        Assert.False(text.TryGetCurrentValue(out _));
        // Three updates give one entry: strings are compared by their text and not by reference,
        // and the second null changes nothing. A missing string is logged as empty text.
        Assert.Equal(["a/True -> /False"], TakeLog());
    }

    [Fact]
    public void A_list_change_reports_the_live_list_and_a_copy_of_its_previous_content()
    {
        var list = new DiscernibleList<string>(["a", "b"]);
        DiscernibleChangedEvent<IReadOnlyList<string>> lastChange = default;
        int changeCount = 0;
        list.OnValueChanged += () => changeCount++;
        list.OnObservableChanged += (e, _) => lastChange = e;

        list.UpdateElements(["a", "b"]);
        Assert.Equal(0, changeCount);
        // The same elements in another order do count as a change.
        list.UpdateElements(["b", "a"]);
        // Null empties the list, so the next update changes nothing.
        list.UpdateElements((string[]?)null);
        list.UpdateElements([]);

        Assert.Equal(2, changeCount);
        // The previous content has to be a copy. The live list is empty by now.
        Assert.Equal(["b", "a"], lastChange.PreviousValue!);
        // The new value is the live list itself, so a handler that wants to keep the content must
        // copy it.
        Assert.Same(list.Current, lastChange.NewValue);
        Assert.Same(list.Current, ((IDiscernibleValue<IReadOnlyList<string>>)list).Current);
        Assert.Empty(list.Current);
    }

    [Fact]
    public void Observers_get_the_current_value_and_then_every_change()
    {
        var holder = new DiscernibleStruct<int>(3);
        using (holder.ToObservable().Subscribe(value => log.Add($"{value}")))
        {
            holder.UpdateValue(4);
            holder.UpdateValue(4);
        }
        holder.UpdateValue(5);
        // 3 arrived on subscribing and 4 once, as the repeated update was no change. 5 came after
        // the subscription was disposed.
        Assert.Equal(["3", "4"], TakeLog());

        var empty = new DiscernibleNullableStruct<int>();
        using var subscription = empty.ToObservable().Subscribe(value => log.Add($"{value}"));
        empty.UpdateValue(1);
        // Without a current value, subscribing delivers nothing, and the first entry is the first
        // real value.
        Assert.Equal(["1"], log);
    }

    [Fact]
    public void An_exception_in_an_observer_is_logged()
    {
        using var test = new TestWorld { ExpectsErrors = true };
        var holder = new DiscernibleStruct<int>(3);
        // The observer throws while subscribing, because it gets the 3 at once. The exception
        // doesn't leave Subscribe but ends up in the entries of the test world.
        using var subscription = holder.ToObservable().Subscribe(value => throw new FormatException());
        Assert.IsType<FormatException>(Assert.Single(test.Entries).Error);
    }

    [Fact]
    public void Points_and_rotations_compare_with_tolerance_and_rectangles_exactly()
    {
        var points = DiscernibleUtility.GetDefaultComparer<Vector3>();
        Assert.True(points.Equals(new(1, 0, 0), new(1, .000009f, 0)));
        // The tolerance lies between the two differences: .000009 is still equal, .00002 no
        // longer.
        Assert.False(points.Equals(new(1, 0, 0), new(1, .00002f, 0)));
        var rotations = DiscernibleUtility.GetDefaultComparer<Quaternion>();
        Assert.True(rotations.Equals(Quaternion.Identity, Quaternion.Identity));
        // The same rotation, but the comparison doesn't recognise it.
        Assert.False(rotations.Equals(Quaternion.Identity, -Quaternion.Identity));
        Assert.False(DiscernibleUtility.GetDefaultComparer<Rect>().Equals(new(0, 0, 1, 1), new(0, 0, 1, 1.0001f)));
        // 0 and -0 are equal, so their hash codes have to be, too.
        Assert.Equal(points.GetHashCode(new(0, 1, -2)), points.GetHashCode(new(-0f, 1, -2)));
    }

    [Fact]
    public void A_wrapper_follows_the_observable_that_it_wraps_and_reports_each_change_once()
    {
        var first = new DiscernibleStruct<int>(3);
        var second = new DiscernibleStruct<int>(4);
        var wrapper = new DiscernibleWrapper<int>(first);
        wrapper.OnObservableChanged += Record;
        wrapper.OnValueChanged += () => log.Add("plain");

        first.UpdateValue(4);
        // The wrapper raises events of its own, in the same order as a holder.
        Assert.Equal(["plain", "3/True -> 4/True"], TakeLog());
        // The second one has the same value, so wrapping it is no change, and the first one is no longer followed.
        wrapper.UpdateWrappedObservable(second);
        first.UpdateValue(9);
        Assert.Empty(log);
        wrapper.UpdateWrappedObservable();
        // Calling it without an argument unwraps the observable. The wrapper then has no value,
        // which is reported as losing the 4.
        Assert.Equal(["plain", "4/True -> 0/False"], TakeLog());
        Assert.False(wrapper.TryGetCurrentValue(out _));
    }

    [Fact]
    public void A_wrapper_with_a_default_reports_it_while_there_is_no_value()
    {
        var wrapper = new DiscernibleWrapperWithDefault<int>(defaultValue: 0);
        ((IDiscernible<int>)wrapper).OnObservableChanged += Record;
        wrapper.OnObservableChanged += (_, _) => log.Add("typed");
        var source = new DiscernibleStruct<int>(2);

        // The value of this one is 0, like the default.
        wrapper.UpdateWrappedObservable(new DiscernibleStruct<int>());
        Assert.Empty(log);
        wrapper.UpdateWrappedObservable(source);
        // The default counts as a value, so the event says that there was a previous one, 0.
        Assert.Equal(["0/True -> 2/True", "typed"], TakeLog());
        // The default isn't visible while a source provides a value, so changing it reports
        // nothing.
        wrapper.DefaultValue = 7;
        Assert.Empty(log);
        // Without a second argument, nothing is wrapped any more.
        wrapper.UpdateWrappedObservableAndDefault(9);
        source.UpdateValue(3);

        // The new default 9 replaced both the 7 and the wrapped 2 in one step, so there is one
        // report. The source is no longer followed, and its 3 never shows up.
        Assert.Equal(["2/True -> 9/True", "typed"], log);
        Assert.Equal(9, wrapper.Current);
    }

    [Fact]
    public void A_converter_maps_a_value_or_switches_between_sources()
    {
        var number = new DiscernibleStruct<int>();
        var labelForZero = new DiscernibleStruct<Label>(new("same"));
        var labelForPositive = new DiscernibleStruct<Label>(new("same"));
        // This converter computes a value from the number, while the one below picks another
        // observable to follow.
        var isPositive = new DiscernibleConverterWithDefault<bool, int>(defaultValue: false, n => n > 0, number);
        var currentLabel = new DiscernibleConverter<Label, int>(n => n > 0 ? labelForPositive : labelForZero, number);
        isPositive.OnObservableChanged += Record;
        currentLabel.OnValueChanged += () => log.Add("switched");

        // The label switches its source, but both have the same text.
        number.UpdateValue(1);
        number.UpdateValue(2);
        labelForZero.UpdateValue(new("other"));
        // The 1 turned false into true, and the 2 left it true. labelForZero is no longer
        // followed, so its new text isn't reported either.
        Assert.Equal(["False/True -> True/True"], TakeLog());
        labelForPositive.UpdateValue(new("other"));
        Assert.Equal(["switched"], log);
    }

    /// <summary>
    /// Record structs compare by content. That is why switching between two labels with the text
    /// "same" is no change.
    /// </summary>
    readonly record struct Label(string Text);

    [Fact]
    public void ValueExists_tells_whether_the_source_has_a_value()
    {
        var source = new DiscernibleNullableStruct<int>();
        var exists = new DiscernibleValueExists<int>();
        // Without a source there is no answer at all. With an empty source the answer is false,
        // which is a value.
        Assert.False(exists.TryGetCurrentValue(out _));
        exists.UpdateWrappedObservable(source);
        exists.OnObservableChanged += Record;

        source.UpdateValue(0);
        source.UpdateValue(null);

        Assert.Equal(["False/True -> True/True", "True/True -> False/True"], log);
    }
}
