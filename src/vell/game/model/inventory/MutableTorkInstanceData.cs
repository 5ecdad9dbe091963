using Vell.Framework.Data;

namespace Vell.Game.Model;

public interface ITorkInstanceData
{
    string? InstanceID { get; }
    string? BaseID { get; }

    /// <summary>The instance id of the hero that the alien belongs to. Always empty at present: aliens belong to the team.</summary>
    string? Owner { get; }
    bool IsNew { get; }
    int Level { get; }
    int StarTier { get; }
}

/// <summary>The record of an owned alien.</summary>
public sealed class MutableTorkInstanceData : SavedItemData, ITorkInstanceData
{
    public const string kXP = "xp";

    public MutableTorkInstanceData(IMutableDataContainer mdc) : base(mdc) { }

    public MutableTorkInstanceData(string instanceID, string archetypeID, string baseID, int level, int starTier, int xp, bool isNew)
        : base(instanceID, archetypeID, baseID, level, starTier, isNew) => XP = xp;

    public string? ArchetypeID { get => _mdc.GetStringValue(kArchetypeID); set => _mdc.SetValue(kArchetypeID, value!); }
    public int XP { get => _mdc.GetIntValue(kXP); set => _mdc.SetValue(kXP, value); }

    /// <summary>A record without this value counts as not new. Reading it then stores the value.</summary>
    public bool IsNew
    {
        get
        {
            if (_mdc.TryGetBoolValue(kIsNew, out bool isNew)) return isNew;
            _mdc.SetValue(kIsNew, false);
            return false;
        }
    }
}
