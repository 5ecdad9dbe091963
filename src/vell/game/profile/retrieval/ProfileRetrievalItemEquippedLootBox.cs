using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>The box whose timer runs.</summary>
public sealed class ProfileRetrievalItemEquippedLootBox : IGameProfileRetrievalItem, IProfileResponseStringItem
{
    /// <summary>Empty when there is none.</summary>
    public string EquippedLootBoxInstanceID { get; private set; } = "";

    public bool TryParseFrom(string sourceKey, string sItem)
    {
        EquippedLootBoxInstanceID = sItem;
        return true;
    }
}
