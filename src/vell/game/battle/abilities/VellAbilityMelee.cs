using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>A blow, which lands at once.</summary>
public sealed class VellAbilityMelee : VellAbilitySegment
{
    const float HitSpeed = 10;

    [Inject] readonly Battlefield battlefield = null!;

    /// <summary>Who is struck.</summary>
    [Authored] internal VellTargetSelector targetSelector = null!;
    [Authored] internal VellStatFormula _vellStatFormula = new();
    [Authored] internal SceneObject resource = null!;
    [Authored] internal List<SceneObject> Responders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(Attack, extras);

    IPromise Attack(IVantrelWrapper? extras)
    {
        var ability = Ability;
        var place = targetSelector.GetTarget().Transform.Position;
        var blow = battlefield.SpawnBattlefieldObject(place, ability.Side, resource, _vellStatFormula.GetInt(ability.Stats), HitSpeed, null);
        (blow.Art, blow.IsBlow) = (ability.Get<AbilityArt>(), true);
        Emit(Responders);
        return new Deferred().Resolve();
    }
}
