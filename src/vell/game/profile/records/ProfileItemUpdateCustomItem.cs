/*
 * Extends the creation record, which holds the identity and the values to set, with values to
 * increment and keys to remove. Both overrides handle only these two additions and leave the rest
 * to the base class.
 */
using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>Changes to the values of a custom item. The inherited values to set replace the present ones.</summary>
public class ProfileItemUpdateCustomItem(
    string type = "", string instanceID = "", IMutableDataContainer? paramsToSet = null, IMutableDataContainer? paramsToIncrement = null,
    List<string>? paramsToRemove = null) : ProfileItemCreateCustomItem(type, instanceID, paramsToSet)
{
    public IMutableDataContainer ParamsToIncrement { get; private set; } = paramsToIncrement ?? new MutableDataContainer();
    public List<string> ParamsToRemove { get; private set; } = paramsToRemove ?? [];

    public override bool PopulateFromDataContainer(IDataContainer container)
    {
        // These are replaced before the base class checks the identity, so they change even if the
        // method returns false. An absent key gives an empty collection.
        ParamsToIncrement = container.GetDataContainerValue("increment")?.MutableDeepCopy() ?? new();
        ParamsToRemove = [.. container.GetStringListValue("remove", [])];
        return base.PopulateFromDataContainer(container);
    }

    public override void WriteIntoDataContainer(IMutableDataContainer container)
    {
        base.WriteIntoDataContainer(container);
        // Empty collections are not written, which reads back as empty.
        if (ParamsToIncrement.Count > 0) container.SetValue("increment", ParamsToIncrement);
        if (ParamsToRemove.Count > 0) container.SetValue("remove", ParamsToRemove);
    }
}
