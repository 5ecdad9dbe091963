using System.Collections;
using System.Globalization;
using Vell.Framework.Localization;
using Vell.Game.Battle;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <summary>Where the doors are during the fight: who meets whom before it, and who won after it. They make room for those who talk.</summary>
public sealed class VersusPlates : VantrelInitializableBehaviour
{
    internal const string IsShown = "Shown";

    /// <summary>Until the last blow has landed and the loser's health has run out before the player's eyes.</summary>
    const float WinnerDelay = 1.2f;

    [Authored] public Animator animator = null!;
    [Authored] public Label playerName = null!, playerLevel = null!, enemyName = null!, enemyLevel = null!;
    [Authored] internal SceneObject[] opponents = [];
    [Authored] internal Image winnerPlate = null!;
    [Authored] internal Label winnerName = null!;
    [Authored] internal Sprite playerPlate = null!, enemyPlate = null!;

    [Inject] readonly IEncounterInstance encounterInstance = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [InjectOptional] readonly Conversations? conversations;
    [InjectOptional] readonly LoadingPanel? loadingPanel;

    bool isWanted;

    /// <summary>The player has chosen who fights first.</summary>
    public void Introduce(AlienInstanceRecipe alien)
    {
        Write(playerName, playerLevel, alien.Representation.LocalizedName, Level(localizationHelper, alien.Progress.Level.Current));
        Show(hasWinner: false);
    }

    protected override void Initialized()
    {
        if (encounterInstance.LeftTeam.Characters is [{ CharacterRecipe: var hero }, ..])
            Write(playerName, playerLevel, hero.Representation.LocalizedName, null);
        if (encounterInstance.RightTeam.Aliens is [var enemy, ..])
            Write(enemyName, enemyLevel, enemy.Representation.LocalizedName, Level(localizationHelper, enemy.Progress.Level.Current));
        combatSystem.CombatPhaseManager.EncounterInfo.OnValueChanged += PhaseChanged;
        combatSystem.OnCombatEnd += Celebrate;
        PhaseChanged();
    }

    protected override void Destroyed()
    {
        if (!IsInitialized) return;
        combatSystem.OnCombatEnd -= Celebrate;
        combatSystem.CombatPhaseManager.EncounterInfo.OnValueChanged -= PhaseChanged;
    }

    protected override void Frame()
    {
        bool isCovered = loadingPanel is { IsOffscreen: false }, isTalking = conversations is { IsPlaying: true };
        // The winner is named once.
        if (isTalking && winnerPlate.Object.IsActive) isWanted = false;
        animator.SetBool(IsShown, isWanted && !isCovered && !isTalking);
    }

    void PhaseChanged()
    {
        if (combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Intro) Show(hasWinner: false);
        else isWanted = false;
    }

    void Celebrate(CombatSystemSummary summary)
    {
        bool hasWon = summary.encounterOutcome == EncounterOutcome.win;
        winnerPlate.Sprite = hasWon ? playerPlate : enemyPlate;
        var team = hasWon ? encounterInstance.LeftTeam : encounterInstance.RightTeam;
        winnerName.Text = team.Characters is [{ CharacterRecipe: var leader }, ..]
            ? leader.Representation.LocalizedName : team.Aliens[0].Representation.LocalizedName;
        StartRoutine(ShowWinner());
    }

    IEnumerator ShowWinner()
    {
        // Slow motion doesn't count, but a pause holds the blow in the air.
        for (float time = 0; time < WinnerDelay; time += World.Time.Delta > 0 ? World.Time.UnscaledDelta : 0) yield return null;
        Show(hasWinner: true);
    }

    void Show(bool hasWinner)
    {
        foreach (var part in opponents) part.SetActive(!hasWinner);
        winnerPlate.Object.SetActive(hasWinner);
        isWanted = true;
    }

    /// <param name="level">Null: heroes never rise, and their name has the middle of the plate to itself.</param>
    internal static void Write(Label name, Label levelBelow, string text, string? level)
    {
        const float ToMiddle = 25;
        (name.Text, levelBelow.Text) = (text, level ?? "");
        if (levelBelow.Object.IsActive == (level != null)) return;
        levelBelow.Object.SetActive(level != null);
        name.Rect.AnchoredPosition += new Vector2(0, level == null ? -ToMiddle : ToMiddle);
    }

    public static string Level(LocalizationHelper localizationHelper, int level) => localizationHelper.GetLocalizedString("panel_selection_level_short", nameof(LocalizedTextCategory.menu))
        + " " + level.ToString(CultureInfo.InvariantCulture);
}
