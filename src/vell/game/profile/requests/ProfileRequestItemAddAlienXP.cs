/*
 * Sends an alien's experience gain as a delta under "alienXPs".
 */
namespace Vell.Game.Profile;

public sealed class ProfileRequestItemAddAlienXP(string instanceID, int deltaXP)
    : ProfileRequestItemDelta(rootKey: "alienXPs", deltaKey: "deltaXP", instanceID, deltaXP)
{
    public int DeltaXP => Delta;
}
