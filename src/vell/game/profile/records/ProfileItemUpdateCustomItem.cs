using Vell.Framework.Data;

namespace Vell.Game.Profile;

public class ProfileItemUpdateCustomItem(
    string type = "", string instanceID = "", IMutableDataContainer? paramsToSet = null, IMutableDataContainer? paramsToIncrement = null,
    List<string>? paramsToRemove = null) : ProfileItemCreateCustomItem(type, instanceID, paramsToSet)
{
    public IMutableDataContainer ParamsToIncrement { get; private set; } = paramsToIncrement ?? new MutableDataContainer();
    public List<string> ParamsToRemove { get; private set; } = paramsToRemove ?? [];

    public override bool PopulateFromDataContainer(IDataContainer dc)
    {
        ParamsToIncrement = dc.GetDataContainerValue("increment")?.MutableDeepCopy() ?? new();
        ParamsToRemove = [.. dc.GetStringListValue("remove", [])];
        return base.PopulateFromDataContainer(dc);
    }

    public override void WriteIntoDataContainer(IMutableDataContainer mdc)
    {
        base.WriteIntoDataContainer(mdc);
        if (ParamsToIncrement.Count > 0) mdc.SetValue("increment", ParamsToIncrement);
        if (ParamsToRemove.Count > 0) mdc.SetValue("remove", ParamsToRemove);
    }
}
