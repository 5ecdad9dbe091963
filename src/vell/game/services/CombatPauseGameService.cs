using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Board;

namespace Vell.Game.Services;

/// <summary>Stops and slows the battle, and knows whether anybody does.</summary>
public sealed class CombatPauseGameService : VantrelInitializableBehaviour, IPauseGameService
{
    [Inject] readonly TimeDilationManager timeDilationManager = null!;
    [InjectOptional] readonly IGridAction? board;

    readonly List<IDestructibleLens> timeDilationLenses = [];

    /// <summary>Also while the battle only runs slowly.</summary>
    public bool CombatPaused => timeDilationLenses.Count > 0;

    public IDestructibleLens PauseGame()
    {
        var pause = Remember(timeDilationManager.PauseGame());
        // Whoever still holds a tile could sort the whole board meanwhile.
        if (board != null) pause.Always(board.GridManipulation.LockGrid(null).Finish);
        return pause;
    }

    /// <inheritdoc cref="TimeDilationLens"/>
    public TimeDilationLens RequestTimeDilationLens() => Remember(timeDilationManager.RequestOverride());

    /// <summary>Time runs on after the battle, also when somebody in it went without letting go.</summary>
    protected override void Destroyed()
    {
        while (CombatPaused) timeDilationLenses[^1].Finish();
    }

    T Remember<T>(T lens) where T : IDestructibleLens
    {
        timeDilationLenses.Add(lens);
        lens.Always(() => timeDilationLenses.Remove(lens));
        return lens;
    }
}
