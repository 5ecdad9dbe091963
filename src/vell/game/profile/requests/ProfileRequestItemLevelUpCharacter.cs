namespace Vell.Game.Profile;

public sealed class ProfileRequestItemLevelUpCharacter(string instanceID, int deltaLevel)
    : ProfileRequestItemDelta("levelUpCharacters", "deltaLevel", instanceID, deltaLevel)
{
    public int DeltaLevel => Delta;
}
