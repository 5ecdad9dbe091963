using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>A hero in the format of older servers. Not used by the game.</summary>
public class ProfileItemAvatar(string? baseID = null, string? instanceID = null, int tier = 0, IEnumerable<int>? abilityLevels = null)
    : ProfileItemInventoryItem(baseID, instanceID)
{
    readonly List<int> abilityLevels = [.. abilityLevels ?? []];

    public int Tier { get; set; } = tier;

    /// <summary>Only the server sets this value.</summary>
    public int Energy { get; set; }
    public IEnumerable<int> AbilityLevels => abilityLevels;
    public int NumAbilities => abilityLevels.Count;

    public override bool IsValid => base.IsValid && Tier > 0;

    /// <summary>Returns false if a value is missing or unknown. The record must not be used then.</summary>
    public bool TryParseFromDataContainer(IDataContainer container)
    {
        if (!container.TryGetStringValue("baseID", out string? baseID)
            || !container.TryGetStringValue("instanceID", out string? instanceID)
            || !container.TryGetIntValue("tier", out int tier)) return false;

        (BaseID, InstanceID, Tier) = (baseID, instanceID, tier);
        Energy = container.GetIntValue("energy", Energy);
        if (container.TryGetLongListValue("abilityLevels", out var levels))
        {
            abilityLevels.Clear();
            abilityLevels.AddRange(levels.Select(static level => (int)level));
        }
        return true;
    }

    public void WriteIntoDataContainer(IMutableDataContainer container)
    {
        container.SetValue("baseID", BaseID!);
        container.SetValue("instanceID", InstanceID!);
        container.SetValue("tier", Tier);
        if (NumAbilities > 0) container.SetValue("abilityLevels", abilityLevels.ConvertAll(static level => (long)level));
    }
}
