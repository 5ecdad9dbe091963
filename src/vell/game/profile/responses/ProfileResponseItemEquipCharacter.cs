using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>Has no effect: the team is put together in the game, and the server only stores it.</summary>
public sealed class ProfileResponseItemEquipCharacter : ProfileItemInventoryItemInstance, IGameProfileModResponseItem, IProfileResponseStringListItem
{
    public bool TryParseFrom(string sourceKey, List<string> instanceIDs)
    {
        InstanceID = instanceIDs.FirstOrDefault();
        return true;
    }

    public void ApplyLocalChanges() { }
}
