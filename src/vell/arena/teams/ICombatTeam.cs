using Kestra.Vantrel.Util;
using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>A leader with his aliens, of whom one fights.</summary>
public interface ICombatTeam : IStatusOwner
{
    IDiscernibleValue<CombatCharacterInstance> DiscernibleCurrentCombatCharacterInstance { get; }
    CombatCharacterInstance? CurrentCombatCharacter { get; }
    TeamType TeamType { get; }
    float Difficulty { get; }
    CombatAbilityPowerMessenger? CurrentAbilityPowerSystem { get; }
    List<CombatCharacterInstance> GetAllCombatCharacters();

    /// <summary>The first one fights.</summary>
    IReadOnlyList<CombatTorkInstance> TorkInstances { get; }

    /// <summary>Null until the first launch.</summary>
    IDiscernibleValue<CombatTorkInstance> CurrentCombatTorkInstance { get; }

    /// <summary>Has another alien fight, with passive abilities of its own.</summary>
    void SetCurrentCombatTorkInstance(CombatTorkInstance tork);

    /// <summary>Copies logic that works for the team's leader and present alien, until <see cref="ClearAllCombatLogic"/>.</summary>
    /// <param name="visuals">How the logic is shown while it waits.</param>
    /// <param name="install">What else the logic finds in its context.</param>
    SceneObject SpawnCombatLogic(SceneObject template, QueueSegmentVisual? visuals, Action<Container>? install = null);

    /// <summary>Passive abilities and shields end with the rest.</summary>
    void ClearAllCombatLogic();
}
