using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Ends the ability. Every ability needs this step, or its side can't use any further ability.</summary>
public sealed class VellAbilityEnd : VellAbilitySegment
{
    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(EndAbility, extras, "AbilityEnd");

    /// <summary>The returned promise never resolves, so that no step below this one runs.</summary>
    IPromise EndAbility(IVantrelWrapper? extras)
    {
        var ability = Ability;
        if (ability.IsAlive()) ability.Stop();
        return new Deferred();
    }
}
