using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Fires a shot; done when it hits.</summary>
public sealed class VellAbilityShootProjectile : VellAbilitySegment
{
    [Inject] readonly Battlefield battlefield = null!;

    /// <summary>From whom the shot starts.</summary>
    [Authored] internal VellTargetSelector targetSelector = null!;
    [Authored] internal VellStatFormula _vellStatFormula = new();
    [Authored] internal float projectileSpeed;
    [Authored] internal SceneObject resource = null!;
    [Authored] internal List<SceneObject> Responders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(Shoot, extras);

    IEnumerator Shoot(Deferred done, IVantrelWrapper? extras)
    {
        var ability = Ability;
        var place = targetSelector.GetTarget().Transform.Position;
        var shot = battlefield.SpawnBattlefieldObject(place, ability.Side, resource, _vellStatFormula.GetInt(ability.Stats), projectileSpeed, done);
        shot.Art = ability.Get<AbilityArt>();
        while (done.IsPending()) yield return null;
        Emit(Responders);
    }
}
