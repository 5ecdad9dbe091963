using Kestra.Vantrel.Util;
using Vell.Arena;

namespace Vell.Game.Battle;

public interface IVellCombatTeam
{
    /// <summary>Always empty outside of the arena. <see cref="VellCharacterBattleManager"/> knows who is fighting.</summary>
    IDiscernibleValue<CombatTorkInstance> CurrentCombatAlienInstance { get; }

    /// <inheritdoc cref="CurrentCombatAlienInstance"/>
    IDiscernibleValue<CombatCharacterInstance> DiscernibleCurrentCombatCharacterInstance { get; }
    TeamType TeamType { get; }

    /// <summary>The health that all aliens of the team share. The team is beaten when it falls below 1.</summary>
    Meter TeamHealth { get; }
}
