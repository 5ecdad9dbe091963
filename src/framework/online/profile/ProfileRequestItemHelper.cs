using Vell.Framework.Data;

namespace Vantrel.Online;

/// <summary>How changes of one kind come together under their root key.</summary>
public static class ProfileRequestItemHelper
{
    /// <summary>A new container at the end of the list under the key, for the caller to fill.</summary>
    public static IMutableDataContainer CreateNewContainerInObjList(string key, IMutableDataContainer parentContainer)
    {
        if (!parentContainer.TryGetMutableDataContainerListValue(key, out var list)) list = [];
        var created = new MutableDataContainer();
        list.Add(created);
        parentContainer.SetValue(key, list);
        return created;
    }

    public static void AddStringToStringList(string key, IMutableDataContainer parentContainer, string value)
    {
        if (!parentContainer.TryGetStringListValue(key, out var list)) list = [];
        list.Add(value);
        parentContainer.SetValue(key, list);
    }
}
