namespace Vell.Game.Profile;

public sealed class ProfileRequestItemTierUpAlien(string instanceID, int deltaTier)
    : ProfileRequestItemDelta(rootKey: "tierUpAliens", deltaKey: "deltaTier", instanceID, deltaTier)
{
    public int DeltaTier => Delta;
}
