namespace Vell.Game.Profile;

/// <summary>Names something owned.</summary>
public class ProfileItemInventoryItemInstance(string? instanceID = null)
{
    public string? InstanceID { get; set; } = instanceID;

    public virtual bool IsValid => !string.IsNullOrEmpty(InstanceID);
}
