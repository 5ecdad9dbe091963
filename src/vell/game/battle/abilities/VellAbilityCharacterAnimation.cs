using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Plays one of a fighter's animations, chosen by category and index.</summary>
public sealed class VellAbilityCharacterAnimation : VellAbilitySegment
{
    [Authored] internal VellTargetSelector _targetSelector = null!;
    [Authored] internal CharacterAnimationCategory _animationCategory;
    [Authored] internal int _animationIndex;
    [Authored] internal float _animationSpeed = 1;
    [Authored] internal bool loops;

    /// <summary>Whether the components of a responder object run at the same time instead of one after the other.</summary>
    [Authored] internal bool _concertedly;
    [Authored] internal List<SceneObject> OnEndResponders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(Play, extras);

    IEnumerator Play(Deferred completion, IVantrelWrapper? extras)
    {
        var fighter = _targetSelector.GetTarget();
        var animations = fighter.BattleArtInfo.GetAnimation(_animationCategory, _animationIndex);
        if (_animationCategory is CharacterAnimationCategory.AttackMelee or CharacterAnimationCategory.InPoseMelee or CharacterAnimationCategory.OutPoseMelee)
            fighter.BringSortingLayerToFront();
        foreach (string animation in animations) yield return fighter.DoAnimation(animation, _animationSpeed, loops, lockAnimation: false);
        completion.Resolve();
        Emit(OnEndResponders, extras, _concertedly);
    }
}
