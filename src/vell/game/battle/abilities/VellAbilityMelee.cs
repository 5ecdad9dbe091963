using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Strikes a fighter. The blow lands at once.</summary>
public sealed class VellAbilityMelee : VellAbilitySegment
{
    /// <summary>The speed of the projectile that carries the damage. It starts at its target, so it hits at once.</summary>
    const float HitSpeed = 10;

    [Inject] readonly Battlefield battlefield = null!;

    /// <summary>Selects the fighter that is struck.</summary>
    [Authored] internal VellTargetSelector targetSelector = null!;

    /// <summary>The damage.</summary>
    [Authored] internal VellStatFormula _vellStatFormula = new();

    /// <summary>The template of the projectile that carries the damage.</summary>
    [Authored] internal SceneObject resource = null!;
    [Authored] internal List<SceneObject> Responders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(Attack, extras);

    IPromise Attack(IVantrelWrapper? extras)
    {
        var ability = Ability;
        var position = targetSelector.GetTarget().Transform.Position;
        int damage = _vellStatFormula.GetInt(ability.Stats);
        var blow = battlefield.SpawnBattlefieldObject(position, ability.Side, resource, damage, HitSpeed, toResolve: null);
        (blow.Art, blow.IsBlow) = (ability.Get<AbilityArt>(), true);
        Emit(Responders);
        return new Deferred().Resolve();
    }
}
