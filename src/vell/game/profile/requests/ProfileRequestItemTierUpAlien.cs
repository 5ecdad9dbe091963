namespace Vell.Game.Profile;

public sealed class ProfileRequestItemTierUpAlien(string instanceID, int deltaTier)
    : ProfileRequestItemDelta("tierUpAliens", "deltaTier", instanceID, deltaTier)
{
    public int DeltaTier => Delta;
}
