namespace Vell.Game.Profile;

/// <summary>A request contains one of these for each slot of the team, in slot order. An empty id stands for an empty slot.</summary>
public sealed class ProfileRequestItemEquipAlien(string? instanceID) : ProfileRequestItemInstance(rootKey: "alienLoadout", instanceID)
{
    public override bool IsValid => InstanceID != null;
}
