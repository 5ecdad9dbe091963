/*
 * Unlocks the indicator when the step's turn in the queue comes; dispatches of an initial state
 * leave it unchanged, since ShowFinalState isn't overridden.
 */
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

public sealed class OnActionSetAdvanceZoneIndicatorUnlocked : QueueableStep
{
    [Authored] internal GRBWorldMapAdvanceZoneIndicator zoneIndicator = null!;

    protected override string Label => "unlock_next_zone_indicator";

    protected override IPromise Run()
    {
        zoneIndicator.SetLocked(false);
        return Done;
    }
}
