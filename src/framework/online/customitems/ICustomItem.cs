using Vell.Framework.Data;

namespace Vantrel.Online.CustomItems;

/// <summary>A record that a feature of the game keeps in the player's online profile, with parameters of its own choice.</summary>
public interface ICustomItem
{
    string Type { get; }

    /// <summary>Unique within the type.</summary>
    string InstanceID { get; }
    IDataContainer Parameters { get; }
}

public sealed class MutableCustomItem(string type, string instanceID, IMutableDataContainer parameters) : ICustomItem
{
    public string Type => type;
    public string InstanceID => instanceID;
    public IMutableDataContainer Parameters { get; set; } = parameters;
    IDataContainer ICustomItem.Parameters => Parameters;
}
