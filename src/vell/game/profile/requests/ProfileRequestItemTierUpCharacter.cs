namespace Vell.Game.Profile;

public sealed class ProfileRequestItemTierUpCharacter(string instanceID, int deltaTier)
    : ProfileRequestItemDelta(rootKey: "tierUpCharacters", deltaKey: "deltaTier", instanceID, deltaTier)
{
    public int DeltaTier => Delta;
}
