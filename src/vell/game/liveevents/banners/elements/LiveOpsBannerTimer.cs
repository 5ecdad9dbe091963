namespace Vell.Game.LiveEvents;

/// <summary>Shows how long the announcement is still true; afterwards nothing.</summary>
public sealed class LiveOpsBannerTimer : EventCountdown
{
    [Authored] public SceneObject? TimerComp;

    [InjectOptional] readonly ExpiryTime? expiryTime;

    protected override void Activated()
    {
        TimerComp?.SetActive(expiryTime != null);
        Configure(expiryTime?.Time);
    }
}
