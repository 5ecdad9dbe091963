using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>Identifies a custom item, in which a feature of the game stores its data online.</summary>
public class ProfileItemCustomItem(string type = "", string instanceID = "")
{
    public string Type { get; private set; } = type;
    public string InstanceID { get; private set; } = instanceID;

    /// <summary>Logs an error if the item is invalid. The type must not contain a '-', because the server stores the item under "type-id".</summary>
    public virtual bool IsValid
    {
        get
        {
            if (InstanceID.Length > 0 && Type.Length > 0 && !Type.Contains('-')) return true;
            Snitch.LogError("Custom Item must have non-empty Type and InstanceID fields, and the Type field cannot contain a '-'");
            return false;
        }
    }

    public virtual bool PopulateFromDataContainer(IDataContainer container)
    {
        if (!container.TryGetStringValue("type", out string? type) || !container.TryGetStringValue("instanceID", out string? instanceID)) return false;
        (Type, InstanceID) = (type, instanceID);
        return true;
    }

    public virtual void WriteIntoDataContainer(IMutableDataContainer container)
    {
        container.SetValue("type", Type);
        container.SetValue("instanceID", InstanceID);
    }

    public override string ToString() => $"type: {Type}; instanceID: {InstanceID}; ";
}
