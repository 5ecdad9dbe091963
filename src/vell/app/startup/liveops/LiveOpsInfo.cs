namespace Vell.App;

/// <summary>Passes the download's progress from the scene that loads the live content to the one that waits for it.</summary>
public sealed class LiveOpsInfo
{
    public LiveOpsStartUpInformation? liveOpsStartUpInfo;
}
