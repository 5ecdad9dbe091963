/*
 * An ability step that clears all buffs through the injected BuffManager and only then emits its
 * responders.
 */
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Ends the buffs of both sides.</summary>
public sealed class VellAbilityCleanse : VellAbilitySegment
{
    [Inject] readonly BuffManager buffManager = null!;

    [Authored] internal List<SceneObject> Responders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(Cleanse, extras);

    IPromise Cleanse(IVantrelWrapper? extras)
    {
        buffManager.ClearAll();
        Emit(Responders);
        // Already resolved, so this step counts as finished without waiting for the responders.
        return new Deferred().Resolve();
    }
}
