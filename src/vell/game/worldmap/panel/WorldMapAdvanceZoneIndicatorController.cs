/*
 * Shows, locks and drives the two indicators at the ends of the path. Callers set visibility and
 * pull progress through the Set methods, while the end of a zone transition sets the locks and
 * switches the objects on or off by the zone's position in the map's list. An indicator counts as
 * enabled only when it is both visible and unlocked.
 */
namespace Vell.Game.WorldMap;

/// <summary>Controls the arrows at both ends of the path, which show where the player can continue to another planet.</summary>
public sealed class WorldMapAdvanceZoneIndicatorController : VantrelInitializableBehaviour
{
    [Authored] internal GRBWorldMapAdvanceZoneIndicator nextZoneIndicator = null!, previousZoneIndicator = null!;
    [Inject] readonly SignalBus signalBus = null!;
    [Inject] readonly IWorldMapStructureProvider worldMap = null!;

    public bool IsNextZoneIndicatorEnabled => nextZoneIndicator is { IsVisible: true, IsLocked: false };
    public bool IsPreviousZoneIndicatorEnabled => previousZoneIndicator is { IsVisible: true, IsLocked: false };

    /// <param name="t">How far the player has pulled. The journey begins at 1.</param>
    public void SetNextZoneIndicatorVisible(float t) => Show(nextZoneIndicator, visible: true, t);

    /// <inheritdoc cref="SetNextZoneIndicatorVisible"/>
    public void SetPreviousZoneIndicatorVisible(float t) => Show(previousZoneIndicator, visible: true, t);
    public void SetNextZoneIndicatorHidden() => Show(nextZoneIndicator, visible: false, t: 0);
    public void SetPreviousZoneIndicatorHidden() => Show(previousZoneIndicator, visible: false, t: 0);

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
        // Hiding a hidden indicator does nothing, while showing a visible one goes on, so that
        // each new value of t reaches it.
        if (!visible && !indicator.IsVisible) return;
        indicator.SetVisible(visible);
        indicator.SetActivationPercent(t);
    }

    void ZoneEntered(ZoneTransitionInFinishedSignal signal)
    {
        var zones = worldMap.Zones;
        int index = 0;
        while (index < zones.Count && zones[index] != signal.mapZone) index++;
        // With three zones, index 0 has only a next zone, 1 has both and 2 only a previous one. A
        // zone that isn't in the list leaves index at Count, which makes both false.
        bool hasPrevious = index > 0 && index < zones.Count, hasNext = index < zones.Count - 1;
        previousZoneIndicator.SetLocked(!hasPrevious);
        previousZoneIndicator.Object.SetActive(hasPrevious);
        // Only the state of the last node decides. The pattern doesn't match an empty list, so a
        // zone without nodes stays locked too.
        nextZoneIndicator.SetLocked(!hasNext || signal.mapZone.Nodes is not [.., { State: WorldMapNodeState.Complete }]);
        nextZoneIndicator.Object.SetActive(hasNext);
    }
}
