using System.Globalization;
using Vell.Framework.Localization;
using Vell.Game.Battle;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <summary>Who fights whom, while they enter.</summary>
public sealed class VersusPlates : VantrelInitializableBehaviour
{
    internal const string IsShown = "Shown";

    [Authored] public Animator animator = null!;
    [Authored] public Label playerName = null!, playerLevel = null!, enemyName = null!, enemyLevel = null!;

    [Inject] readonly IEncounterInstance encounterInstance = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    /// <summary>Both have entered, and want to talk.</summary>
    public void Leave() => animator.SetBool(IsShown, false);

    protected override void Initialized()
    {
        if (encounterInstance.LeftTeam.Characters is [{ CharacterRecipe: var hero }, ..])
            (playerName.Text, playerLevel.Text) = (hero.Representation.LocalizedName, Level(hero.Progress.Level.Current));
        if (encounterInstance.RightTeam.Aliens is [var enemy, ..])
            (enemyName.Text, enemyLevel.Text) = (enemy.Representation.LocalizedName, Level(enemy.Progress.Level.Current));
        combatSystem.CombatPhaseManager.EncounterInfo.OnValueChanged += PhaseChanged;
        PhaseChanged();
    }

    protected override void Destroyed()
    {
        if (IsInitialized) combatSystem.CombatPhaseManager.EncounterInfo.OnValueChanged -= PhaseChanged;
    }

    void PhaseChanged() =>
        animator.SetBool(IsShown, combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Intro);

    string Level(int level) => localizationHelper.GetLocalizedString("panel_selection_level_short", nameof(LocalizedTextCategory.menu))
        + " " + level.ToString(CultureInfo.InvariantCulture);
}
