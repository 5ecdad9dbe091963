using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Ends the ability. Every ability needs one, or its side does nothing more.</summary>
public sealed class VellAbilityEnd : VellAbilitySegment
{
    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(EndAbility, extras, "AbilityEnd");

    /// <summary>Never done: nothing below it runs.</summary>
    IPromise EndAbility(IVantrelWrapper? extras)
    {
        var ability = Ability;
        if (ability.IsAlive()) ability.Stop();
        return new Deferred();
    }
}
