using Kestra.Vantrel.Util;
using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>A hero and the hero's aliens, one of which fights at a time.</summary>
public interface ICombatTeam : IStatusOwner
{
    IDiscernibleValue<CombatCharacterInstance> DiscernibleCurrentCombatCharacterInstance { get; }

    /// <summary>The team's hero. Null if the encounter gives the team none.</summary>
    CombatCharacterInstance? CurrentCombatCharacter { get; }
    TeamType TeamType { get; }
    float Difficulty { get; }
    CombatAbilityPowerMessenger? CurrentAbilityPowerSystem { get; }

    /// <summary>Returns only the hero, or an empty list if there is none.</summary>
    List<CombatCharacterInstance> GetAllCombatCharacters();

    /// <summary>Both the player and the computer let the first alien fight in every bout.</summary>
    IReadOnlyList<CombatTorkInstance> TorkInstances { get; }

    /// <summary>The alien that fights. Null until one has been chosen for the first bout.</summary>
    IDiscernibleValue<CombatTorkInstance> CurrentCombatTorkInstance { get; }

    /// <summary>Lets this alien fight, and replaces the passive abilities by its own.</summary>
    void SetCurrentCombatTorkInstance(CombatTorkInstance tork);

    /// <summary>Copies a logic template for the team's hero and current alien. The copy exists until <see cref="ClearAllCombatLogic"/> is called.</summary>
    /// <param name="visuals">The icon that queues show for the logic while it waits.</param>
    /// <param name="install">Binds what else the logic needs.</param>
    SceneObject SpawnCombatLogic(SceneObject template, QueueSegmentVisual? visuals, Action<Container>? install = null);

    /// <summary>Also ends passive abilities, and clears the defence that the team has saved up.</summary>
    void ClearAllCombatLogic();
}
