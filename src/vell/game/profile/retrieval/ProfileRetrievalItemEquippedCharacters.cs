using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>The heroes of the team in the profile that the server sends at the start of a session.</summary>
public sealed class ProfileRetrievalItemEquippedCharacters : IGameProfileRetrievalItem, IProfileResponseStringListItem
{
    public IReadOnlyList<string> EquippedCharacterInstanceIDs { get; private set; } = [];

    public bool TryParseFrom(string sourceKey, List<string> instanceIDs)
    {
        if (instanceIDs.Count == 0) Snitch.LogError("Parsing the equipped character list: No characters equipped!");
        EquippedCharacterInstanceIDs = instanceIDs;
        return true;
    }
}
