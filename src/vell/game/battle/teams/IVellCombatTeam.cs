using Kestra.Vantrel.Util;
using Vell.Arena;

namespace Vell.Game.Battle;

public interface IVellCombatTeam
{
    IDiscernibleValue<CombatTorkInstance> CurrentCombatAlienInstance { get; }
    IDiscernibleValue<CombatCharacterInstance> DiscernibleCurrentCombatCharacterInstance { get; }
    TeamType TeamType { get; }

    /// <summary>All aliens of the team draw on it; below 1 the team is beaten.</summary>
    Meter TeamHealth { get; }
}
