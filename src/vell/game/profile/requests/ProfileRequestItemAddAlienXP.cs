namespace Vell.Game.Profile;

public sealed class ProfileRequestItemAddAlienXP(string instanceID, int deltaXP)
    : ProfileRequestItemDelta("alienXPs", "deltaXP", instanceID, deltaXP)
{
    public int DeltaXP => Delta;
}
