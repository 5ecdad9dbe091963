/*
 * Takes time off a crystal's timer. The seconds are positive, though the timer goes down.
 */
namespace Vell.Game.Profile;

public sealed class ProfileRequestItemReduceLootBoxTimer(string instanceID, int deltaSeconds)
    : ProfileRequestItemDelta(rootKey: "reduceLootBoxTimer", deltaKey: "deltaSeconds", instanceID, deltaSeconds)
{
    public int DeltaSecondsToReduce => Delta;
}
