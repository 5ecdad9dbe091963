/*
 * Checks which calls on a MutableProfileKeyValueStore raise an event, by recording the events as
 * text.
 */
using Vantrel.Online.Profile;
using Vell.Framework.Data;

namespace Vell.Framework.Tests.Online;

public class ProfileKeyValueTests
{
    [Fact]
    public void Setting_a_profile_value_raises_a_change_only_if_it_differs()
    {
        var store = new MutableProfileKeyValueStore(new MutableDataContainer());
        var changes = new List<string>();
        store.OnKeyValueChanged += (key, old, value) => changes.Add($"{key} {old?.AsObject} -> {value.AsObject}");
        store.OnKeyValueRemoved += (key, old) => changes.Add($"{key} {old.AsObject} gone");

        store.SetValue("a", 1);
        store.SetValue("a", 1L);
        store.SetValue("a", 1.5f);
        store.RemoveValue("a");
        store.RemoveValue("a");

        // Five calls give three events: 1L equals the stored 1, and the second removal finds
        // nothing. The first entry has two spaces because there is no old value.
        Assert.Equal(["a  -> 1", "a 1 -> 1.5", "a 1.5 gone"], changes);
    }
}
