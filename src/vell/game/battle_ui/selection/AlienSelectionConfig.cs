using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>While it is enabled, the alien selection is skipped or allows only one alien.</summary>
public sealed class AlienSelectionConfig : LensConfig
{
    public enum AlienSelectionConfigType
    {
        SKIP = 0,
        FORCE_SELECTION = 1,
    }

    [Inject] readonly AlienSelectionPanel.Pool pool = null!;

    [Authored] public AlienSelectionConfigType _configType;

    /// <summary>An index beyond the team stands for its last alien.</summary>
    [Authored] public int forceSelectionIndex;

    protected override Lens Request() =>
        _configType == AlienSelectionConfigType.SKIP ? pool.RequestSkipLens() : pool.RequestForceSelectionLens(forceSelectionIndex);
}
