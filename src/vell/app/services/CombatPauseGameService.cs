using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.App;

/// <summary>Stops and slows the battle, and knows whether anybody does.</summary>
public sealed class CombatPauseGameService : VantrelInitializableBehaviour, IPauseGameService
{
    [Inject] readonly TimeDilationManager timeDilationManager = null!;

    readonly List<IDestructibleLens> timeDilationLenses = [];

    /// <summary>Also while the battle only runs slowly.</summary>
    public bool CombatPaused => timeDilationLenses.Count > 0;

    public IDestructibleLens PauseGame() => Remember(timeDilationManager.PauseGame());

    /// <inheritdoc cref="TimeDilationLens"/>
    public TimeDilationLens RequestTimeDilationLens() => Remember(timeDilationManager.RequestOverride());

    T Remember<T>(T lens) where T : IDestructibleLens
    {
        timeDilationLenses.Add(lens);
        lens.Always(() => timeDilationLenses.Remove(lens));
        return lens;
    }
}
