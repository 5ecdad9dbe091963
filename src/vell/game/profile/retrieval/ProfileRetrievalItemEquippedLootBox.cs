using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>The loot box whose timer is running.</summary>
public sealed class ProfileRetrievalItemEquippedLootBox : IGameProfileRetrievalItem, IProfileResponseStringItem
{
    /// <summary>Empty if there is none.</summary>
    public string EquippedLootBoxInstanceID { get; private set; } = "";

    public bool TryParseFrom(string sourceKey, string sItem)
    {
        EquippedLootBoxInstanceID = sItem;
        return true;
    }
}
