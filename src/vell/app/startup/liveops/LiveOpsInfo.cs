namespace Vell.App;

/// <summary>By this the scene that loads the live content shows its progress to the one that waits for it.</summary>
public sealed class LiveOpsInfo
{
    public LiveOpsStartUpInformation? liveOpsStartUpInfo;
}
