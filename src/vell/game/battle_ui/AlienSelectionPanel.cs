/*
 * Hands out lenses that ask to skip the alien selection or to hide battle cries. The selection is
 * to be skipped while at least one skip lens exists.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>Lets the player choose the alien that fights.</summary>
public sealed class AlienSelectionPanel : VantrelInitializableBehaviour
{
    public sealed class Pool
    {
        readonly LensManager<Lens> skipLenses = new(), hideBattleCryLenses = new();

        public Lens RequestSkipLens() => skipLenses.CreateLens();
        public Lens RequestHideBattleCryLens() => hideBattleCryLenses.CreateLens();
        public bool SkipSelection() => skipLenses.AnyLensesExist();
    }
}
