using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Shows a shot and waits for its end. With each of its hits the responses of the next object run.</summary>
public sealed class ResponderPlaySingleShot : Component, IQueueSegmentCreator
{
    /// <summary>What runs when there are more hits than objects.</summary>
    public enum HitResponderMode
    {
        Hold,
        Loop,
    }

    [Inject] readonly ActionResponseSceneObjectFactory segHelper = null!;
    [Inject] readonly CombatSystem combatSystem = null!;
    [InjectOptional] readonly CombatTorkInstance? torkInstance;

    /// <summary>Whose shot it is; without it, or without a target, that of the logic's own alien.</summary>
    [Authored] public TargetSelector? TargetSelector;
    [Authored] public string ShotIdentifier = "";
    [Authored] public ShotTransitionType TransitionType;
    [Authored] public List<SceneObject> Responders = [];
    [Authored] public HitResponderMode ResponderMode;

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        DeferredQueueSegment.FromPromise(Play, "SingleShotSegmentCreator", QueueSegmentInfo.Default, extras);

    IPromise Play(IVantrelWrapper? payload)
    {
        var subject = TargetSelector.IsAlive() && TargetSelector.CurrentValidTorkTargets.Current is [var first, ..] ? first : torkInstance;
        bool isReversed = subject != combatSystem.LeftTeamFacade.CombatTeam.CurrentCombatTorkInstance.Current;
        var isOver = new Deferred();
        if (!combatSystem.CombatTurnManager.HasStadium)
        {
            // Nothing is shown, but what goes with the hits counts all the same.
            for (int i = 0; i < Responders.Count; i++) Respond(new(i, Responders.Count, 1f / Responders.Count), payload);
            return isOver.Resolve();
        }
        if (combatSystem.CombatTurnManager.InterruptWithSingleShot(ShotIdentifier, TransitionType, isReversed) is not { } display)
        {
            string error = $"Invalid shot identifier '{ShotIdentifier}'";
            Snitch.LogError(error);
            return isOver.Reject(new InvalidOperationException(error));
        }
        display.Fail(error => isOver.Reject(error)).Done(shot =>
        {
            foreach (var hit in shot.WeightedHits) hit.HitPromise.Done(begun => Respond(begun, payload));
            shot.IsComplete.Always(() => isOver.Resolve());
        });
        return isOver;
    }

    void Respond(DiscreteWeightedHit hit, IVantrelWrapper? payload)
    {
        if (Responders.Count == 0) return;
        var responder = Responders[ResponderMode == HitResponderMode.Loop ? hit.HitIndex % Responders.Count : Math.Min(hit.HitIndex, Responders.Count - 1)];
        var extras = payload.CreateCompoundActionResponse(hit);
        if (payload == null || !payload.TryResolve<IParallelEnqueuingService>(out var service, optional: true))
            segHelper.EmitResponse(responder, extras, null, concurrently: false);
        else if (service.CanEnqueue) service.RunInParallel(segHelper.CreateQueueSegment(responder, extras, null, concurrently: false));
    }
}
