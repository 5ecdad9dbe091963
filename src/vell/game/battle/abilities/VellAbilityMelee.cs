using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Strikes a fighter. The blow lands at once.</summary>
public sealed class VellAbilityMelee : VellAbilitySegment
{
    const float HitSpeed = 10;

    [Inject] readonly Battlefield battlefield = null!;

    /// <summary>Selects the fighter that is struck.</summary>
    [Authored] internal VellTargetSelector targetSelector = null!;
    [Authored] internal VellStatFormula _vellStatFormula = new();
    [Authored] internal SceneObject resource = null!;
    [Authored] internal List<SceneObject> Responders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(Attack, extras);

    IPromise Attack(IVantrelWrapper? extras)
    {
        var ability = Ability;
        var position = targetSelector.GetTarget().Transform.Position;
        var blow = battlefield.SpawnBattlefieldObject(position, ability.Side, resource, _vellStatFormula.GetInt(ability.Stats), HitSpeed, null);
        (blow.Art, blow.IsBlow) = (ability.Get<AbilityArt>(), true);
        Emit(Responders);
        return new Deferred().Resolve();
    }
}
