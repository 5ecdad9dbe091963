using Vell.Framework.Localization;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>
/// Shows the names of the fighters on two plates: the heroes before a bout, the aliens during it. Before and after a bout there is a sign between
/// the plates, which shows the score after it.
/// </summary>
public sealed class FightPlates : Component
{
    /// <summary>How far the names move aside while the sign covers the inner end of each plate.</summary>
    const float SignOffset = 25;

    [Authored] internal Animator animator = null!;
    [Authored] internal Label playerName = null!, playerLevel = null!, enemyName = null!, enemyLevel = null!;

    /// <summary>The sign between the plates.</summary>
    [Authored] internal SceneObject versus = null!;
    [Authored] internal Label score = null!;

    [Inject] readonly CombatSystem combatSystem = null!;
    [Inject] readonly TileBackingUI backingUi = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    bool areCentred;

    protected override void Activated()
    {
        combatSystem.CombatTurnManager.EncounterInfo.OnValueChanged += UpdateNames;
        backingUi.HideState.OnValueChanged += Show;
    }

    protected override void Deactivated()
    {
        combatSystem.CombatTurnManager.EncounterInfo.OnValueChanged -= UpdateNames;
        backingUi.HideState.OnValueChanged -= Show;
    }

    /// <summary>Shows the plates while the doors of the techniques, which are in the same place, are hidden.</summary>
    void Show() => animator.SetBool(VersusPlates.IsShownParameter, backingUi.HideState.TryGetCurrentValue(out _));

    void UpdateNames()
    {
        var match = combatSystem.CombatTurnManager.EncounterInfo.Current;
        var phase = match.BoutInfo.BoutPhase;
        // The aliens' names and the score stay until the heroes appear, or until the scene is left.
        if (match.Phase == TorkCombatEncounterPhase.Result || phase == TorkCombatBoutPhase.Launch) return;
        bool isLaunch = phase == TorkCombatBoutPhase.LaunchCountdown, isOver = phase == TorkCombatBoutPhase.Score;
        versus.SetActive(isLaunch || isOver);
        CentreNames(!isLaunch && !isOver);
        if (isOver) score.Text = $"{GetPoints(combatSystem.LeftTeamFacade)}:{GetPoints(combatSystem.RightTeamFacade)}";
        Write(combatSystem.LeftTeamFacade.CombatTeam, isLaunch, playerName, playerLevel);
        Write(combatSystem.RightTeamFacade.CombatTeam, isLaunch, enemyName, enemyLevel);
    }

    static int GetPoints(TeamFacade team) => team.EncounterScore.TotalScore.Current;

    void CentreNames(bool areCentred)
    {
        if (areCentred == this.areCentred) return;
        this.areCentred = areCentred;
        var inwards = new Vector2(areCentred ? SignOffset : -SignOffset, 0);
        foreach (var label in (Label[])[playerName, playerLevel]) label.Rect.AnchoredPosition += inwards;
        foreach (var label in (Label[])[enemyName, enemyLevel]) label.Rect.AnchoredPosition -= inwards;
    }

    void Write(ICombatTeam team, bool isLaunch, Label nameLabel, Label levelLabel)
    {
        if (isLaunch && team.CurrentCombatCharacter is { } hero)
            VersusPlates.ShowNameAndLevel(nameLabel, levelLabel, hero.Representation.LocalizedName, level: null);
        else if (team.CurrentCombatTorkInstance.Current is { } alien)
            VersusPlates.ShowNameAndLevel(nameLabel, levelLabel, alien.Representation.LocalizedName, VersusPlates.FormatLevel(localizationHelper, alien.Progress.Level.Current));
    }
}
