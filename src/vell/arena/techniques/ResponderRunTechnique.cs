using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Uses the technique that is bound in its container, and waits until all techniques in use have been played.</summary>
public sealed class ResponderRunTechnique : Component, IQueueSegmentCreator
{
    const string TemplateLocation = "Prefabs/CombatSystem/AITechniqueEnqueuer";

    [Inject] readonly AbilityProcessor abilityProcesor = null!;

    /// <summary>A technique is an ability of an alien in the arena.</summary>
    [InjectOptional] public CombatTechnique? Ability { get; private set; }

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        DeferredQueueSegment.FromPromise(_ => Run(), "OnActionRunTechnique", QueueSegmentInfo.Default, extras);

    IPromise Run()
    {
        Ability?.RunAbility();
        return WaitUntilIdle().ToPromise(this);
    }

    IEnumerator WaitUntilIdle()
    {
        while (abilityProcesor.HasAbilities || abilityProcesor.AbilityInUse) yield return null;
    }

    [Template(TemplateLocation)]
    static void Template(TemplateNode enqueuer)
    {
        enqueuer.Add<DispatcherOnEnable>();
        enqueuer.Add<ResponderRunTechnique>();
    }

    /// <summary>Creates logic that makes a team use a technique at once.</summary>
    public sealed class Factory(ICombatTeam team)
    {
        public SceneObject Create(CombatTechnique technique) => team.SpawnCombatLogic(
            World.Current.Resources.Load<SceneObject>(TemplateLocation), visuals: null, container => container.Bind<CombatTechnique>().ToInstance(technique));
    }
}
