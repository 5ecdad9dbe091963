namespace Vell.Game.WorldMap;

/// <summary>Knows at which ends of the path the player can go on to another planet.</summary>
public sealed class WorldMapAdvanceZoneIndicatorController : VantrelInitializableBehaviour
{
    [Authored] internal GRBWorldMapAdvanceZoneIndicator nextZoneIndicator = null!, previousZoneIndicator = null!;
    [Inject] readonly SignalBus signalBus = null!;
    [Inject] readonly IWorldMapStructureProvider worldMap = null!;

    public bool IsNextZoneIndicatorEnabled => nextZoneIndicator is { IsVisible: true, IsLocked: false };
    public bool IsPreviousZoneIndicatorEnabled => previousZoneIndicator is { IsVisible: true, IsLocked: false };

    /// <param name="t">How far the player has pulled; from 1 the journey begins.</param>
    public void SetNextZoneIndicatorVisible(float t) => Show(nextZoneIndicator, true, t);

    /// <inheritdoc cref="SetNextZoneIndicatorVisible"/>
    public void SetPreviousZoneIndicatorVisible(float t) => Show(previousZoneIndicator, true, t);
    public void SetNextZoneIndicatorHidden() => Show(nextZoneIndicator, false, 0);
    public void SetPreviousZoneIndicatorHidden() => Show(previousZoneIndicator, false, 0);

    protected override void Initialized()
    {
        SetNextZoneIndicatorHidden();
        SetPreviousZoneIndicatorHidden();
        signalBus.Subscribe<ZoneTransitionInFinishedSignal>(ZoneEntered);
    }

    protected override void Destroyed() => signalBus.Unsubscribe<ZoneTransitionInFinishedSignal>(ZoneEntered);

    void Show(GRBWorldMapAdvanceZoneIndicator indicator, bool visible, float t)
    {
        Initialize();
        if (!visible && !indicator.IsVisible) return;
        indicator.SetVisible(visible);
        indicator.SetActivationPercent(t);
    }

    void ZoneEntered(ZoneTransitionInFinishedSignal signal)
    {
        var zones = worldMap.Zones;
        int at = 0;
        while (at < zones.Count && zones[at] != signal.mapZone) at++;
        bool hasPrevious = at > 0 && at < zones.Count, hasNext = at < zones.Count - 1;
        previousZoneIndicator.SetLocked(!hasPrevious);
        previousZoneIndicator.Object.SetActive(hasPrevious);
        nextZoneIndicator.SetLocked(!hasNext || signal.mapZone.Nodes is not [.., { State: WorldMapNodeState.Complete }]);
        nextZoneIndicator.Object.SetActive(hasNext);
    }
}
