/*
 * Sums the health of an encounter's aliens into one meter for the whole team, and passes received
 * ability power on to the current alien. Setup needs the injected encounter and runs through
 * Initialize, which the TeamHealth getter also calls, so the meter exists even for a caller that
 * asks early.
 */
using Kestra.Vantrel.Util;
using Vell.Game.WorldMap;
using Vell.Arena;

namespace Vell.Game.Battle;

/// <summary>A team in battle, with the health that its aliens share.</summary>
public sealed class VellCombatTeam : VantrelInitializableBehaviour, IVellCombatTeam
{
    [Inject] readonly TeamType teamType;
    [Inject] readonly Meter.Factory factoryHealth = null!;
    [Inject] readonly EncounterTeam encounterTeam = null!;
    [Inject] readonly CombatAbilityPowerMessenger powerMessenger = null!;

    readonly DiscernibleClass<CombatCharacterInstance> _discernibleCurrentCombatCharacterInstance = new();
    readonly DiscernibleClass<CombatTorkInstance> currentCombatAlienInstance = new();
    Meter teamHealth = null!;

    public float Difficulty { get; set; }
    public IDiscernibleValue<CombatTorkInstance> CurrentCombatAlienInstance => currentCombatAlienInstance;
    public IDiscernibleValue<CombatCharacterInstance> DiscernibleCurrentCombatCharacterInstance => _discernibleCurrentCombatCharacterInstance;
    public TeamType TeamType => teamType;

    public Meter TeamHealth
    {
        get
        {
            // Without this, a caller that comes before the normal initialization would get null.
            Initialize();
            return teamHealth;
        }
    }

    protected override void Initialized()
    {
        // Only has an effect if there is a current instance, which only the arena creates.
        powerMessenger.OnReceivePower += (chargeColor, power) => currentCombatAlienInstance.Current?.PowerAbilities(chargeColor, power);
        SetupTeam();
    }

    void SetupTeam()
    {
        Difficulty = encounterTeam.Difficulty;
        SetupTeamHealth();
    }

    void SetupTeamHealth()
    {
        // Aliens with a total health of 100, 150 and 200 give the team a meter of 450.
        int sum = encounterTeam.Aliens.Sum(alien => alien.Stats.GetStat(AlienStatType.Health).TotalStatValue);
        teamHealth = factoryHealth.Create(sum, minimumValue: 0, canOvercharge: false);
    }
}
