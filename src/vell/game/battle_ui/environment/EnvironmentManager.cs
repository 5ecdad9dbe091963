using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Battle;
using Vell.Game.WorldMap;
using Vell.Arena;

namespace Vell.Game.BattleUi;

/// <summary>Holds several battlefields and shows the one with the highest priority. Of equal ones, the earliest is shown.</summary>
public sealed class EnvironmentManager : VantrelInitializableBehaviour, IStadiumProvider
{
    [Inject] readonly IEncounterInstance combatEncounter = null!;
    [Inject] readonly CombatEnvironmentFactory combatEnvironmentFactory = null!;
    [Inject] readonly Instantiator instantiator = null!;

    /// <summary>The parent of the battlefield in which the battle began. It is hidden while any other is shown.</summary>
    [InjectOptional] readonly VellBackgroundContainer? backgroundContainer;

    readonly DiscernibleClass<TorkStadium> currentEnvironment = new(null);
    readonly LensManager<HandledEnvironmentLens> handledEnvironmentLens = new();
    Transform environmentTransform = null!;

    /// <summary>The battlefield that is shown, not a <see cref="CombatEnvironmentFacade"/>. Null while no lens asks for one.</summary>
    public IDiscernibleValue<TorkStadium> CurrentCombatEnvironmentFacade => currentEnvironment;
    public IStadium? CurrentStadium => currentEnvironment.Current is { HasViews: true } stadium ? stadium : null;
    public IEncounterInstance CombatEncounter => combatEncounter;

    public HandledEnvironmentLens AddEnvironment(IEncounterEnvironment environment, float priority)
    {
        Initialize();
        var stadium = combatEnvironmentFactory.Create(environmentTransform, environment);
        stadium.Object.SetActive(false);
        var lens = handledEnvironmentLens.CreateLens();
        lens.LoadLens(stadium, priority);
        lens.Always(ShowHighestPriority);
        ShowHighestPriority();
        return lens;
    }

    protected override void Initialized() => environmentTransform = instantiator.CreateObject("Environment").Transform;

    void ShowHighestPriority()
    {
        var topLens = handledEnvironmentLens.Winner(static lens => lens.Priority);
        var (previous, next) = (currentEnvironment.Current, topLens?.TorkStadium);
        if (previous == next) return;
        if (previous.IsAlive()) previous.Object.SetActive(false);
        next?.Object.SetActive(true);
        if (backgroundContainer.IsAlive()) backgroundContainer.Object.SetActive(next == null);
        currentEnvironment.UpdateValue(next);
    }
}
