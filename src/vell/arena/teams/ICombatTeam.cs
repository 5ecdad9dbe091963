using Kestra.Vantrel.Util;
using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>A leader and their aliens, one of which fights at a time.</summary>
public interface ICombatTeam : IStatusOwner
{
    IDiscernibleValue<CombatCharacterInstance> DiscernibleCurrentCombatCharacterInstance { get; }
    CombatCharacterInstance? CurrentCombatCharacter { get; }
    TeamType TeamType { get; }
    float Difficulty { get; }
    CombatAbilityPowerMessenger? CurrentAbilityPowerSystem { get; }
    List<CombatCharacterInstance> GetAllCombatCharacters();

    /// <summary>The first alien is the one that fights.</summary>
    IReadOnlyList<CombatTorkInstance> TorkInstances { get; }

    /// <summary>Null until the first launch.</summary>
    IDiscernibleValue<CombatTorkInstance> CurrentCombatTorkInstance { get; }

    /// <summary>Lets another alien fight, and replaces the passive abilities by those of this alien.</summary>
    void SetCurrentCombatTorkInstance(CombatTorkInstance tork);

    /// <summary>Copies a logic template for the team's leader and current alien. The copy exists until <see cref="ClearAllCombatLogic"/> is called.</summary>
    /// <param name="visuals">The icon that queues show for the logic while it waits.</param>
    /// <param name="install">Binds what else the logic needs.</param>
    SceneObject SpawnCombatLogic(SceneObject template, QueueSegmentVisual? visuals, Action<Container>? install = null);

    /// <summary>Also ends passive abilities, and clears the defence that the team has saved up.</summary>
    void ClearAllCombatLogic();
}
