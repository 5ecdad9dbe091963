using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>Changes nothing: the team is put together here, and the server only keeps it.</summary>
public sealed class ProfileResponseItemEquipCharacter : ProfileItemInventoryItemInstance, IGameProfileModResponseItem, IProfileResponseStringListItem
{
    public bool TryParseFrom(string sourceKey, List<string> sItems)
    {
        InstanceID = sItems.FirstOrDefault();
        return true;
    }

    public void ApplyLocalChanges() { }
}
