using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Shows a camera shot and waits for its end. With each hit in the shot, the responses of the next object run.</summary>
public sealed class ResponderPlaySingleShot : Component, IQueueSegmentCreator
{
    /// <summary>Which object responds if there are more hits than objects: the last one again, or all of them from the first one on.</summary>
    public enum HitResponderMode
    {
        Hold,
        Loop,
    }

    [Inject] readonly ActionResponseSceneObjectFactory segHelper = null!;
    [Inject] readonly CombatSystem combatSystem = null!;
    [InjectOptional] readonly CombatTorkInstance? torkInstance;

    /// <summary>Selects the alien whose shot is shown. The logic's own alien is used if this is null or has no target.</summary>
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
        // Shots are made for the left alien. For the right one, the models change places.
        bool isReversed = subject != combatSystem.LeftTeamFacade.CombatTeam.CurrentCombatTorkInstance.Current;
        var completion = new Deferred();
        if (!combatSystem.CombatTurnManager.HasStadium)
        {
            // The shot can't be shown, but the responses to its hits run all the same.
            for (int i = 0; i < Responders.Count; i++) Respond(new(HitIndex: i, HitCount: Responders.Count, Weight: 1f / Responders.Count), payload);
            return completion.Resolve();
        }
        if (combatSystem.CombatTurnManager.InterruptWithSingleShot(ShotIdentifier, TransitionType, isReversed) is not { } display)
        {
            string error = $"Invalid shot identifier '{ShotIdentifier}'";
            Snitch.LogError(error);
            return completion.Reject(new InvalidOperationException(error));
        }
        display.Fail(error => completion.Reject(error)).Done(shot =>
        {
            foreach (var hit in shot.WeightedHits) hit.HitPromise.Done(weightedHit => Respond(weightedHit, payload));
            shot.IsComplete.Always(() => completion.Resolve());
        });
        return completion;
    }

    void Respond(DiscreteWeightedHit hit, IVantrelWrapper? payload)
    {
        if (Responders.Count == 0) return;
        var responder = Responders[ResponderMode == HitResponderMode.Loop ? hit.HitIndex % Responders.Count : Math.Min(hit.HitIndex, Responders.Count - 1)];
        var extras = payload.CreateCompoundActionResponse(hit);
        if (payload == null || !payload.TryResolve<IParallelEnqueuingService>(out var service, optional: true))
            segHelper.EmitResponse(responder, extras, queueSegmentExtras: null, concurrently: false);
        else if (service.CanEnqueue) service.RunInParallel(segHelper.CreateQueueSegment(responder, extras, queueSegmentExtras: null, concurrently: false));
    }
}
