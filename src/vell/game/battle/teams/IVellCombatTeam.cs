using Kestra.Vantrel.Util;
using Vell.Arena;

namespace Vell.Game.Battle;

public interface IVellCombatTeam
{
    /// <summary>Always empty: only the arena creates such instances. <see cref="VellCharacterBattleManager"/> has the active fighters.</summary>
    IDiscernibleValue<CombatTorkInstance> CurrentCombatAlienInstance { get; }

    /// <inheritdoc cref="CurrentCombatAlienInstance"/>
    IDiscernibleValue<CombatCharacterInstance> DiscernibleCurrentCombatCharacterInstance { get; }
    TeamType TeamType { get; }

    /// <summary>The health that all aliens of the team share. The team is beaten when it falls below 1.</summary>
    Meter TeamHealth { get; }
}
