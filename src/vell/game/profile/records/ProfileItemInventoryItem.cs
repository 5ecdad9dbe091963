namespace Vell.Game.Profile;

/// <summary>An owned item, as the server knows it.</summary>
public class ProfileItemInventoryItem(string? baseID = null, string? instanceID = null)
{
    public string? BaseID { get; set; } = baseID;
    public string? InstanceID { get; set; } = instanceID;

    public virtual bool IsValid => !string.IsNullOrEmpty(BaseID) && !string.IsNullOrEmpty(InstanceID);
}
