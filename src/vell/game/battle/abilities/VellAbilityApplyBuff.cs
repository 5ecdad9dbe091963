using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Gives a fighter a buff, which uses the stats of the alien that gives it.</summary>
public sealed class VellAbilityApplyBuff : VellAbilitySegment
{
    [Inject] readonly BuffManager buffManager = null!;

    [Authored] internal VellTargetSelector targetSelector = null!;

    /// <summary>The template of the buff.</summary>
    [Authored] internal SceneObject resource = null!;
    [Authored] internal List<SceneObject> Responders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(DoBuff, extras);

    IPromise DoBuff(IVantrelWrapper? extras)
    {
        var (ability, fighter) = (Ability, targetSelector.GetTarget());
        buffManager.SpawnBuff(fighter.Side, ability.Stats, resource);
        ability.Get<AbilityArt>()?.ShowBuffArrival(fighter);
        Emit(Responders);
        return new Deferred().Resolve();
    }
}
