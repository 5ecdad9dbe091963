using Vell.Framework.Data;

namespace Vell.Game.Model;

public interface ITorkInstanceData
{
    string? InstanceID { get; }
    string? BaseID { get; }
    string? Owner { get; }
    bool IsNew { get; }
    int Level { get; }
    int StarTier { get; }
}

/// <summary>The record of an owned alien.</summary>
public sealed class MutableTorkInstanceData(IMutableDataContainer mdc) : ITorkInstanceData, ISavedInstanceData
{
    public const string kInstanceID = "instanceID";
    public const string kBaseID = "baseID";
    public const string kOwnerID = "ownerID";
    public const string kIsNew = "isNew";
    public const string kLevel = "level";
    public const string kTier = "starTier";
    public const string kXP = "xp";
    public const string kArchetypeID = "archetypeID";

    readonly IMutableDataContainer _mdc = mdc;

    public MutableTorkInstanceData(string instanceID, string archetypeID, string baseID, int level, int starTier, int xp, bool isNew)
        : this(new MutableDataContainer())
    {
        _mdc.SetValue(kInstanceID, instanceID);
        _mdc.SetValue(kArchetypeID, archetypeID);
        _mdc.SetValue(kBaseID, baseID);
        _mdc.SetValue(kIsNew, isNew);
        _mdc.SetValue(kLevel, level);
        _mdc.SetValue(kOwnerID, "");
        _mdc.SetValue(kTier, starTier);
        _mdc.SetValue(kXP, xp);
    }

    public string? InstanceID => _mdc.GetStringValue(kInstanceID);
    public string? BaseID { get => _mdc.GetStringValue(kBaseID); set => _mdc.SetValue(kBaseID, value!); }
    public string? Owner { get => _mdc.GetStringValue(kOwnerID); set => _mdc.SetValue(kOwnerID, value!); }
    public string? ArchetypeID { get => _mdc.GetStringValue(kArchetypeID); set => _mdc.SetValue(kArchetypeID, value!); }
    public int Level { get => _mdc.GetIntValue(kLevel); set => _mdc.SetValue(kLevel, value); }
    public int StarTier { get => _mdc.GetIntValue(kTier); set => _mdc.SetValue(kTier, value); }
    public int XP { get => _mdc.GetIntValue(kXP); set => _mdc.SetValue(kXP, value); }

    /// <summary>A record that doesn't say is of something old, and says so from then on.</summary>
    public bool IsNew
    {
        get
        {
            if (_mdc.TryGetBoolValue(kIsNew, out bool isNew)) return isNew;
            _mdc.SetValue(kIsNew, false);
            return false;
        }
    }

    public IMutableDataContainer Export() => _mdc;
}
