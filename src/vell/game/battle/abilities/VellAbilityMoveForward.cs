using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Runs towards the opponent. The step is done when the fighter may strike.</summary>
public sealed class VellAbilityMoveForward : VellAbilitySegment
{
    const float NoSpeed = .00001f;

    [Authored] internal VellTargetSelector targetSelector = null!;
    [Authored] internal int animationIndex;
    [Authored] internal float animationSpeed = 1;

    /// <summary>0 means the alien's own speed.</summary>
    [Authored] internal float movementSpeed;

    /// <summary>Whether the components of a responder object run at the same time instead of one after the other.</summary>
    [Authored] internal bool _concertedly;
    [Authored] internal List<SceneObject> Responders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(Run, extras, "PerformMoveForwardSegment");

    IEnumerator Run(Deferred completion, IVantrelWrapper? extras)
    {
        if (MathF.Abs(movementSpeed) <= NoSpeed) movementSpeed = Ability.AlienBase.MoveForwardSpeed;
        yield return targetSelector.GetTarget().RushForward(animationIndex, animationSpeed, movementSpeed, completion);
        Emit(Responders, extras, _concertedly);
    }
}
