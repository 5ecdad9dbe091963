using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Places an effect zone on the battle line. The ability continues at once; the zone has a duration of its own.</summary>
public sealed class VellAbilitySpawnAreaEffectZone : VellAbilitySegment
{
    [Inject] readonly Battlefield battlefield = null!;

    /// <summary>Not used, but present in authored data: the zone belongs to the side that uses the ability.</summary>
    [Authored] internal VellTargetSelector? _ownerOfEffect;
    [Authored] internal VellAreaEffect.EffectZones _spawnAtZone;

    /// <summary>The template of the zone.</summary>
    [Authored] internal SceneObject resource = null!;
    [Authored] internal List<SceneObject> Responders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(Spawn, extras);

    IEnumerator Spawn(Deferred completion, IVantrelWrapper? extras)
    {
        var ability = Ability;
        // Resolves the promise as soon as the zone is placed.
        battlefield.SpawnBattlefieldEffect(ability.Side, _spawnAtZone, resource, ability.Stats, completion);
        while (completion.IsPending()) yield return null;
        Emit(Responders);
    }
}
