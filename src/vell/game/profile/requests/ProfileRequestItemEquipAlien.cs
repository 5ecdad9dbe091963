namespace Vell.Game.Profile;

/// <summary>One for each place of the team, in their order; an empty id is an empty place.</summary>
public sealed class ProfileRequestItemEquipAlien(string? instanceID) : ProfileRequestItemInstance("alienLoadout", instanceID)
{
    public override bool IsValid => InstanceID != null;
}
