using System.Collections;
using System.Globalization;
using Vell.Framework.Localization;
using Vell.Game.Battle;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <summary>
/// The plates in the place of the buttons for abilities: before the battle they name the opponents, after it the winner. They are
/// hidden while a dialogue is shown.
/// </summary>
public sealed class VersusPlates : VantrelInitializableBehaviour
{
    internal const string IsShownParameter = "Shown";

    /// <summary>In seconds: long enough for the last blow to land and for the loser's health to run out on the screen.</summary>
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
    [InjectOptional] readonly BattleDialogues? dialogues;
    [InjectOptional] readonly LoadingPanel? loadingPanel;

    /// <summary>Whether the plates are shown unless something covers them.</summary>
    bool isDue;

    /// <summary>Shows the alien that the player has chosen to fight first.</summary>
    public void Introduce(AlienInstanceRecipe alien)
    {
        ShowNameAndLevel(playerName, playerLevel, alien.Representation.LocalizedName, FormatLevel(localizationHelper, alien.Progress.Level.Current));
        Show(hasWinner: false);
    }

    protected override void Initialized()
    {
        if (encounterInstance.LeftTeam.Characters is [{ CharacterRecipe: var hero }, ..])
            ShowNameAndLevel(playerName, playerLevel, hero.Representation.LocalizedName, level: null);
        if (encounterInstance.RightTeam.Aliens is [var enemy, ..])
            ShowNameAndLevel(enemyName, enemyLevel, enemy.Representation.LocalizedName, FormatLevel(localizationHelper, enemy.Progress.Level.Current));
        combatSystem.CombatPhaseManager.EncounterInfo.OnValueChanged += PhaseChanged;
        combatSystem.OnCombatEnd += AnnounceWinner;
        PhaseChanged();
    }

    protected override void Destroyed()
    {
        if (!IsInitialized) return;
        combatSystem.OnCombatEnd -= AnnounceWinner;
        combatSystem.CombatPhaseManager.EncounterInfo.OnValueChanged -= PhaseChanged;
    }

    protected override void Frame()
    {
        bool isLoading = loadingPanel is { IsOffscreen: false }, isTalking = dialogues is { IsPlaying: true };
        // The winner is shown once, and not again after the dialogue.
        if (isTalking && winnerPlate.Object.IsActive) isDue = false;
        animator.SetBool(IsShownParameter, isDue && !isLoading && !isTalking);
    }

    void PhaseChanged()
    {
        if (combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Intro) Show(hasWinner: false);
        else isDue = false;
    }

    void AnnounceWinner(CombatSystemSummary summary)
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
        // Counts real time, because of the slow motion, but waits during a pause.
        for (float time = 0; time < WinnerDelay; time += World.Time.Delta > 0 ? World.Time.UnscaledDelta : 0) yield return null;
        Show(hasWinner: true);
    }

    void Show(bool hasWinner)
    {
        foreach (var part in opponents) part.SetActive(!hasWinner);
        winnerPlate.Object.SetActive(hasWinner);
        isDue = true;
    }

    /// <param name="level">Null for heroes, who don't level up. Their name is centred on the plate.</param>
    internal static void ShowNameAndLevel(Label nameLabel, Label levelLabel, string name, string? level)
    {
        const float DistanceToMiddle = 25;
        (nameLabel.Text, levelLabel.Text) = (name, level ?? "");
        if (levelLabel.Object.IsActive == (level != null)) return;
        levelLabel.Object.SetActive(level != null);
        nameLabel.Rect.AnchoredPosition += new Vector2(0, level == null ? -DistanceToMiddle : DistanceToMiddle);
    }

    public static string FormatLevel(LocalizationHelper localizationHelper, int level) => localizationHelper.GetLocalizedString("panel_selection_level_short", nameof(LocalizedTextCategory.menu))
        + " " + level.ToString(CultureInfo.InvariantCulture);
}
