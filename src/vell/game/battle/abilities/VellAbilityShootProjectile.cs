using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Fires a shot. The step is done when it hits.</summary>
public sealed class VellAbilityShootProjectile : VellAbilitySegment
{
    [Inject] readonly Battlefield battlefield = null!;

    /// <summary>Selects the fighter that fires the shot.</summary>
    [Authored] internal VellTargetSelector targetSelector = null!;

    /// <summary>The damage.</summary>
    [Authored] internal VellStatFormula _vellStatFormula = new();

    /// <summary>0 means the side's speed from the settings.</summary>
    [Authored] internal float projectileSpeed;

    /// <summary>The template of the projectile.</summary>
    [Authored] internal SceneObject resource = null!;
    [Authored] internal List<SceneObject> Responders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(Shoot, extras);

    IEnumerator Shoot(Deferred completion, IVantrelWrapper? extras)
    {
        var ability = Ability;
        var position = targetSelector.GetTarget().Transform.Position;
        var shot = battlefield.SpawnBattlefieldObject(position, ability.Side, resource, _vellStatFormula.GetInt(ability.Stats), projectileSpeed, completion);
        shot.Art = ability.Get<AbilityArt>();
        while (completion.IsPending()) yield return null;
        Emit(Responders);
    }
}
