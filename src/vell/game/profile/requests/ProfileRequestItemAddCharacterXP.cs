namespace Vell.Game.Profile;

public sealed class ProfileRequestItemAddCharacterXP(string instanceID, int deltaXP)
    : ProfileRequestItemDelta("characterXPs", "deltaXP", instanceID, deltaXP)
{
    public int DeltaXP => Delta;
}
