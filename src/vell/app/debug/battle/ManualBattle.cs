using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>A battle in which nothing happens by itself: pages and tests trigger everything that the battle's controls can show.</summary>
sealed class ManualBattle(
    VellCombatSystem combatSystem, VellAbilityManager abilityManager, VellCharacterBattleManager fighters, IBattleIntro intro,
    IEncounterInstance encounter, AlienSelectionPanel.Pool selectionPanels, BattleHUD hud)
{
    readonly List<VellBasicAIAbilityItem> enemyQueue = [];

    /// <summary>Null while the enemy isn't slowed down or silenced.</summary>
    Lens? slowLens, silenceLens;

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
    public void ShowNames(bool isShown)
    {
        hud.Initialize();
        hud.GetInChildren<VersusPlates>()!.animator.SetBool(VersusPlates.IsShownParameter, isShown);
    }

    public void Hit(Side side) => combatSystem.TakeDamage(side, HealthOf(side).WholeValue / 7, animate: false);
    public void Heal(Side side) => combatSystem.RecoverHealth(side, HealthOf(side).WholeValue / 5);

    public void SetHealth(Side side, float fraction) => HealthOf(side).SetValue((int)(HealthOf(side).WholeValue * fraction));

    /// <summary>Adds a fraction of the full charge to one of the player's abilities.</summary>
    public void Charge(int abilityIndex, float fraction)
    {
        var meter = abilityManager.AbilityMeters[abilityIndex];
        meter.AddValue((int)MathF.Ceiling(meter.WholeValue * fraction));
    }

    public void ChargeAll(float fraction)
    {
        for (int i = 0; i < abilityManager.AbilityMeters.Count; i++) Charge(i, fraction);
    }

    /// <summary>Shows an ability in the enemy's queue, charged by the given fraction. It has no effect, even when it is fully charged.</summary>
    public VellBasicAIAbilityItem QueueEnemyAbility(float fraction)
    {
        // A full charge takes one second, so seconds are the same as fractions of it.
        var item = new VellBasicAIAbilityItem(enemyQueue.Count % abilityManager.CurrentRightAbilities.Count, startingPercent: 0, abilitySpeed: 1);
        enemyQueue.Add(item);
        hud.GetInChildren<EnemyAbilityQueue>()!.OnAbilityItemAdded(item);
        item.UpdateTimeElapsed(fraction);
        return item;
    }

    /// <summary>Charges all queued enemy abilities by the given fraction, and removes those that are full.</summary>
    public void ChargeEnemyQueue(float fraction)
    {
        for (int i = enemyQueue.Count - 1; i >= 0; i--)
        {
            enemyQueue[i].UpdateTimeElapsed(fraction);
            if (enemyQueue[i].CurrentPercent < 1) continue;
            if (enemyQueue[i].IsPending()) enemyQueue[i].Resolve();
            enemyQueue.RemoveAt(i);
        }
    }

    /// <summary>Halves the speed at which the enemy's abilities charge, or restores it.</summary>
    public void ToggleSlow() => ToggleLens(ref slowLens, () => combatSystem.EnemyCharacterBattleController.RequestEnergyModificationLens(amount: -.5f));

    /// <summary>Silences the enemy, or ends the silence.</summary>
    public void ToggleSilence() => ToggleLens(ref silenceLens, combatSystem.EnemyCharacterBattleController.SilenceLensManager.CreateLens);

    /// <summary>Opens the panel in which the player chooses an alien.</summary>
    /// <param name="isSwap">False for the choice of the first alien, before the fight.</param>
    public void OpenSelection(bool isSwap) =>
        selectionPanels.Spawn(new(encounter.LeftTeam.Aliens, encounter.RightTeam.Aliens[fighters.RightIndex], new Deferred(), isSwap, canCancel: true));

    /// <summary>Selects the alien with this index in the open selection panel.</summary>
    public void SelectAlien(int index)
    {
        foreach (var root in hud.Object.Scene!.Roots)
            if (root.GetAllInChildren<AlienSelectionPanelButton>() is { Count: > 0 } buttons) buttons[index].SelectAlien();
    }

    /// <summary>Switches the effect of a lens on or off: an effect lasts as long as its lens exists.</summary>
    public static void ToggleLens<T>(ref T? lens, Func<T> request) where T : class, ILens
    {
        if (lens == null) lens = request();
        else LensUtilities.FlushLens(ref lens);
    }

    Meter HealthOf(Side side) => combatSystem.GetTeamFacadeForSide(side).CombatTeam.TeamHealth;
}
