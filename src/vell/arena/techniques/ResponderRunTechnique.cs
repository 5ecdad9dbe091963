using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Uses the technique that is bound in its container, and waits until no ability is left to play.</summary>
public sealed class ResponderRunTechnique : Component, IQueueSegmentCreator
{
    const string TemplateLocation = "Prefabs/CombatSystem/AITechniqueEnqueuer";

    [Inject] readonly AbilityProcessor abilityProcesor = null!;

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
            World.Current.Resources.Load<SceneObject>(TemplateLocation), null, container => container.Bind<CombatTechnique>().ToInstance(technique));
    }
}
