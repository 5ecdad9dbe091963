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

    /// <summary>All aliens of the team draw on it; below 1 the team is beaten.</summary>
    Meter TeamHealth { get; }
}
