using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Board;

namespace Vell.Game.Services;

/// <summary>Pauses the battle or slows it down, and knows whether anything currently does so.</summary>
public sealed class CombatPauseGameService : VantrelInitializableBehaviour, IPauseGameService
{
    [Inject] readonly TimeDilationManager timeDilationManager = null!;
    [InjectOptional] readonly IGridAction? board;

    readonly List<IDestructibleLens> timeDilationLenses = [];

    /// <summary>Also true while the battle is only slowed down.</summary>
    public bool CombatPaused => timeDilationLenses.Count > 0;

    public IDestructibleLens PauseGame()
    {
        var pause = Track(timeDilationManager.PauseGame());
        // Locks the board, because a player who still holds a tile could otherwise rearrange all of it during the pause.
        if (board != null) pause.Always(board.GridManipulation.LockGrid(lockPattern: null).Finish);
        return pause;
    }

    /// <summary>Changes the speed of game time until the lens is finished. Set the lens's speed right away: its initial value stops time.</summary>
    public TimeDilationLens RequestTimeDilationLens() => Track(timeDilationManager.RequestOverride());

    /// <summary>Finishes all remaining lenses, so that time runs normally after the battle even if their holders were destroyed.</summary>
    protected override void Destroyed()
    {
        while (CombatPaused) timeDilationLenses[^1].Finish();
    }

    T Track<T>(T lens) where T : IDestructibleLens
    {
        timeDilationLenses.Add(lens);
        lens.Always(() => timeDilationLenses.Remove(lens));
        return lens;
    }
}
