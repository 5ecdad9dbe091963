namespace Vell.Game.Profile;

public sealed class ProfileRequestItemLevelUpAlien(string instanceID, int deltaLevel)
    : ProfileRequestItemDelta("levelUpAliens", "deltaLevel", instanceID, deltaLevel)
{
    public int DeltaLevel => Delta;
}
