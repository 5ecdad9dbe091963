using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>A duel without players: everything that the battle's controls can show is triggered by hand.</summary>
sealed class ManualBattle(
    VellCombatSystem combatSystem, VellAbilityManager abilityManager, VellCharacterBattleManager fighters, IBattleIntro intro,
    IEncounterInstance encounter, AlienSelectionPanel.Pool selection, BattleHUD hud)
{
    readonly List<VellBasicAIAbilityItem> plans = [];
    Lens? slow, silence;

    public BattleHUD HUD => hud;
    public Meter SwapMeter => abilityManager.SwapMeter;

    /// <summary>Brings the first alien of each side onto the field.</summary>
    public void SendInFighters()
    {
        hud.Initialize();
        intro.SetupCharacterAssets();
        fighters.StartActiveCharacter(Side.Right);
        fighters.StartActiveCharacter(Side.Left);
    }

    /// <summary>Shows or hides the fighters' names, as when they enter a battle.</summary>
    public void ShowNames(bool on)
    {
        hud.Initialize();
        hud.GetInChildren<VersusPlates>()!.animator.SetBool(VersusPlates.IsShownParameter, on);
    }

    public void Hit(Side side) => combatSystem.TakeDamage(side, Health(side).WholeValue / 7, animate: false);
    public void Heal(Side side) => combatSystem.RecoverHealth(side, Health(side).WholeValue / 5);

    public void SetHealth(Side side, float fraction) => Health(side).SetValue((int)(Health(side).WholeValue * fraction));

    public void Charge(int ability, float fraction)
    {
        var meter = abilityManager.AbilityMeters[ability];
        meter.AddValue((int)MathF.Ceiling(meter.WholeValue * fraction));
    }

    public void ChargeAll(float fraction)
    {
        for (int i = 0; i < abilityManager.AbilityMeters.Count; i++) Charge(i, fraction);
    }

    /// <summary>Adds an ability to the enemy's queue, charged by the given fraction. The enemy uses it once it is fully charged.</summary>
    public VellBasicAIAbilityItem QueueEnemyAbility(float fraction)
    {
        var item = new VellBasicAIAbilityItem(plans.Count % abilityManager.CurrentRightAbilities.Count, 0, 1);
        plans.Add(item);
        hud.GetInChildren<EnemyAbilityQueue>()!.OnAbilityItemAdded(item);
        item.UpdateTimeElapsed(fraction);
        return item;
    }

    /// <summary>Charges all queued enemy abilities by the given fraction, and uses those that are full.</summary>
    public void ChargePlans(float fraction)
    {
        for (int i = plans.Count - 1; i >= 0; i--)
        {
            plans[i].UpdateTimeElapsed(fraction);
            if (plans[i].CurrentPercent < 1) continue;
            if (plans[i].IsPending()) plans[i].Resolve();
            plans.RemoveAt(i);
        }
    }

    public void ToggleSlow() => ToggleLens(ref slow, () => combatSystem.EnemyCharacterBattleController.RequestEnergyModificationLens(-.5f));
    public void ToggleSilence() => ToggleLens(ref silence, combatSystem.EnemyCharacterBattleController.SilenceLensManager.CreateLens);

    public void OpenSelection(bool isSwap) =>
        selection.Spawn(new(encounter.LeftTeam.Aliens, encounter.RightTeam.Aliens[fighters.RightIndex], new Deferred(), isSwap, canCancel: true));

    /// <summary>Selects the alien with this index in the open selection panel.</summary>
    public void SelectAlien(int index)
    {
        foreach (var root in hud.Object.Scene!.Roots)
            if (root.GetAllInChildren<AlienSelectionPanelButton>() is { Count: > 0 } aliens) aliens[index].SelectAlien();
    }

    public static void ToggleLens<T>(ref T? lens, Func<T> request) where T : class, ILens
    {
        if (lens == null) lens = request();
        else LensUtilities.FlushLens(ref lens);
    }

    Meter Health(Side side) => combatSystem.GetTeamFacadeForSide(side).CombatTeam.TeamHealth;
}
