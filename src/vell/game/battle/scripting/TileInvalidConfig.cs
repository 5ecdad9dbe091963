using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>Matches that begin with a tile of one of these tags do nothing.</summary>
public sealed class TileInvalidConfig : VantrelInitializableBehaviour
{
    [Inject] readonly VellCombatSystem combatSystem = null!;
    readonly List<Lens> lenses = [];

    [Authored] public List<TileTags> invalidTags = [];

    protected override void Initialized()
    {
        if (IsActiveAndEnabled) InitializedThenEnabled();
    }

    protected override void InitializedThenEnabled()
    {
        lenses.FlushLenses();
        foreach (var tag in invalidTags) lenses.Add(combatSystem.RequestInvalidTileTag(tag));
    }

    protected override void Deactivated() => lenses.FlushLenses();
}
