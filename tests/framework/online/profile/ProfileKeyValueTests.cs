using Vantrel.Online.Profile;
using Vell.Framework.Data;

namespace Vell.Framework.Tests.Online;

public class ProfileKeyValueTests
{
    [Fact]
    public void Only_another_value_counts_as_a_change()
    {
        var store = new MutableProfileKeyValueStore(new MutableDataContainer());
        var heard = new List<string>();
        store.OnKeyValueChanged += (key, old, value) => heard.Add($"{key} {old?.AsObject} -> {value.AsObject}");
        store.OnKeyValueRemoved += (key, old) => heard.Add($"{key} {old.AsObject} gone");
        store.SetValue("a", 1);
        store.SetValue("a", 1L);
        store.SetValue("a", 1.5f);
        store.RemoveValue("a");
        store.RemoveValue("a");
        Assert.Equal(["a  -> 1", "a 1 -> 1.5", "a 1.5 gone"], heard);
    }
}
