using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>While it is enabled, matches whose first tile has one of these tags do nothing.</summary>
public sealed class TileInvalidConfig : LensConfig
{
    [Inject] readonly VellCombatSystem combatSystem = null!;

    [Authored] public List<TileTags> invalidTags = [];

    protected override Lens Request() => invalidTags.ConvertAll(combatSystem.RequestInvalidTileTag).JoinLenses();
}
