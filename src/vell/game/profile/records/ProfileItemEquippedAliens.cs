using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>The aliens of the team in the order of its slots. An empty id stands for an empty slot.</summary>
public abstract class ProfileItemEquippedAliens : IProfileResponseStringListItem
{
    public IReadOnlyList<string> EquippedAlienInstanceIDs { get; private set; } = [];

    /// <summary>Includes empty slots.</summary>
    public int NumEquippedTorks => EquippedAlienInstanceIDs.Count;

    public bool TryParseFrom(string sourceKey, List<string> instanceIDs)
    {
        if (instanceIDs.Count == 0) Snitch.LogError("Parsing the equipped alien list: No aliens equipped!");
        EquippedAlienInstanceIDs = instanceIDs;
        return true;
    }
}
