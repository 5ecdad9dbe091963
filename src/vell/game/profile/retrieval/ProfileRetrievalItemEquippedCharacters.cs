using Vell.Framework.Online;

namespace Vell.Game.Profile;

public sealed class ProfileRetrievalItemEquippedCharacters : IGameProfileRetrievalItem, IProfileResponseStringListItem
{
    public IReadOnlyList<string> EquippedCharacterInstanceIDs { get; private set; } = [];

    public bool TryParseFrom(string sourceKey, List<string> sItems)
    {
        if (sItems.Count == 0) Snitch.LogError("Parsing the equipped character list: No characters equipped!");
        EquippedCharacterInstanceIDs = sItems;
        return true;
    }
}
