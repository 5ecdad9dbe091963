using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>Increases one value of an owned item. The root key names the list of such changes in the request, the delta key the value in an entry.</summary>
public abstract class ProfileRequestItemDelta(string rootKey, string deltaKey, string instanceID, int delta)
    : ProfileItemInventoryItemInstance(instanceID), IGameProfileModRequestItem
{
    public override bool IsValid => base.IsValid && Delta > 0;

    protected int Delta => delta;

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer)
    {
        var entry = ProfileRequestItemHelper.CreateNewContainerInObjList(rootKey, rootContainer);
        entry.SetValue("instanceID", InstanceID!);
        entry.SetValue(deltaKey, delta);
    }
}
