namespace Vell.Game.Profile;

public sealed class ProfileRequestItemTierUpCharacter(string instanceID, int deltaTier)
    : ProfileRequestItemDelta("tierUpCharacters", "deltaTier", instanceID, deltaTier)
{
    public int DeltaTier => Delta;
}
