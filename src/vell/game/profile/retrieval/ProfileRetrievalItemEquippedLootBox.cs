using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>The crystal (a loot box) whose timer is running.</summary>
public sealed class ProfileRetrievalItemEquippedLootBox : IGameProfileRetrievalItem, IProfileResponseStringItem
{
    /// <summary>Empty if there is none.</summary>
    public string EquippedLootBoxInstanceID { get; private set; } = "";

    public bool TryParseFrom(string sourceKey, string instanceID)
    {
        EquippedLootBoxInstanceID = instanceID;
        return true;
    }
}
