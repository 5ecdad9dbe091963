using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Walks a fighter home after its strike. Every melee ability needs this step: the opponent can't leave its place until then.</summary>
public sealed class VellResponderReturnToHome : VellAbilitySegment
{
    const float NoSpeed = .00001f;

    [Authored] internal VellTargetSelector targetSelector = null!;
    [Authored] internal float animationSpeed = 1;

    /// <summary>0 means the alien's own speed.</summary>
    [Authored] internal float movementSpeed;

    /// <summary>Whether the components of a responder object run at the same time instead of one after the other.</summary>
    [Authored] internal bool _concertedly;
    [Authored] internal List<SceneObject> Responders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(Walk, extras);

    IEnumerator Walk(Deferred completion, IVantrelWrapper? extras)
    {
        if (MathF.Abs(movementSpeed) <= NoSpeed) movementSpeed = Ability.AlienBase.MoveBackwardSpeed;
        yield return targetSelector.GetTarget().ReturnToNeutral(animationSpeed, movementSpeed, completion);
        Emit(Responders, extras, _concertedly);
    }
}
