namespace Vell.Game.Profile;

public sealed class ProfileRequestItemReduceLootBoxTimer(string instanceID, int deltaSeconds)
    : ProfileRequestItemDelta("reduceLootBoxTimer", "deltaSeconds", instanceID, deltaSeconds)
{
    public int DeltaSecondsToReduce => Delta;
}
