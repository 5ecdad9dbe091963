using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>The creation of a custom item, in which a feature of the game stores its data online, with its first values.</summary>
public class ProfileItemCreateCustomItem(string type = "", string instanceID = "", IMutableDataContainer? paramsToSet = null)
    : ProfileItemCustomItem(type, instanceID)
{
    /// <summary>The keys under which the server stores the identity of an item.</summary>
    static readonly string[] ReservedKeys = ["instanceID", "userID", "type"];

    public IMutableDataContainer ParamsToSet { get; private set; } = paramsToSet ?? new MutableDataContainer();

    public override bool PopulateFromDataContainer(IDataContainer container)
    {
        ParamsToSet = container.GetDataContainerValue("set")?.MutableDeepCopy() ?? new();
        return base.PopulateFromDataContainer(container);
    }

    public override void WriteIntoDataContainer(IMutableDataContainer container)
    {
        base.WriteIntoDataContainer(container);
        if (ParamsToSet.Count > 0) container.SetValue("set", ParamsToSet);
    }

    /// <summary>Logs an error and returns false if one of the keys is reserved.</summary>
    protected static bool AreAllowed(IEnumerable<string> keys)
    {
        if (!keys.Intersect(ReservedKeys).Any()) return true;
        Snitch.LogError("'instanceID', 'userID' and 'type' keys are all reserved for internal use! Do not use them!");
        return false;
    }
}
