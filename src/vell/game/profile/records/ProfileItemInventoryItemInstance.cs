namespace Vell.Game.Profile;

/// <summary>Identifies an owned item by its instance id alone.</summary>
public class ProfileItemInventoryItemInstance(string? instanceID = null)
{
    public string? InstanceID { get; set; } = instanceID;

    public virtual bool IsValid => !string.IsNullOrEmpty(InstanceID);
}
