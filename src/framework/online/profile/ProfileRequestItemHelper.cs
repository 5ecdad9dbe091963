using Vell.Framework.Data;

namespace Vantrel.Online;

/// <summary>Collects changes of the same kind in a list, under the key for that kind.</summary>
public static class ProfileRequestItemHelper
{
    /// <summary>Appends a new container to the list under the key and returns it for the caller to fill.</summary>
    public static IMutableDataContainer CreateNewContainerInObjList(string key, IMutableDataContainer parentContainer)
    {
        if (!parentContainer.TryGetMutableDataContainerListValue(key, out var list)) list = [];
        var container = new MutableDataContainer();
        list.Add(container);
        parentContainer.SetValue(key, list);
        return container;
    }

    public static void AddStringToStringList(string key, IMutableDataContainer parentContainer, string value)
    {
        if (!parentContainer.TryGetStringListValue(key, out var list)) list = [];
        list.Add(value);
        parentContainer.SetValue(key, list);
    }
}
