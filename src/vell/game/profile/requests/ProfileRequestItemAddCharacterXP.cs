namespace Vell.Game.Profile;

/// <summary>Not used by the game: heroes gain no experience.</summary>
public sealed class ProfileRequestItemAddCharacterXP(string instanceID, int deltaXP)
    : ProfileRequestItemDelta(rootKey: "characterXPs", deltaKey: "deltaXP", instanceID, deltaXP)
{
    public int DeltaXP => Delta;
}
