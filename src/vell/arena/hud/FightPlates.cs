using Vell.Framework.Localization;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>Shows the names of the fighters in a shot: the heroes before a bout, the aliens during it. After a bout, the star between them shows the score.</summary>
public sealed class FightPlates : Component
{
    /// <summary>Distance from the middle of the part of a plate that the sign leaves free to the middle of the whole plate.</summary>
    const float BehindSign = 25;

    [Authored] internal Animator animator = null!;
    [Authored] internal Label playerName = null!, playerLevel = null!, enemyName = null!, enemyLevel = null!;
    [Authored] internal SceneObject versus = null!;
    [Authored] internal Label score = null!;

    [Inject] readonly CombatSystem combatSystem = null!;
    [Inject] readonly TileBackingUI backingUi = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    bool isWhole;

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

    void Show() => animator.SetBool(VersusPlates.IsShownParameter, backingUi.HideState.TryGetCurrentValue(out _));

    void UpdateNames()
    {
        var match = combatSystem.CombatTurnManager.EncounterInfo.Current;
        var phase = match.BoutInfo.BoutPhase;
        // The aliens' names and the score stay until the heroes appear, or until the scene is left.
        if (match.Phase == TorkCombatEncounterPhase.Result || phase == TorkCombatBoutPhase.Launch) return;
        bool isLaunch = phase == TorkCombatBoutPhase.LaunchCountdown, isOver = phase == TorkCombatBoutPhase.Score;
        versus.SetActive(isLaunch || isOver);
        Centre(!isLaunch && !isOver);
        if (isOver) score.Text = $"{PointsOf(combatSystem.LeftTeamFacade)}:{PointsOf(combatSystem.RightTeamFacade)}";
        Write(combatSystem.LeftTeamFacade.CombatTeam, isLaunch, playerName, playerLevel);
        Write(combatSystem.RightTeamFacade.CombatTeam, isLaunch, enemyName, enemyLevel);
    }

    static int PointsOf(TeamFacade team) => team.EncounterScore.TotalScore.Current;

    void Centre(bool isWhole)
    {
        if (isWhole == this.isWhole) return;
        this.isWhole = isWhole;
        var inwards = new Vector2(isWhole ? BehindSign : -BehindSign, 0);
        foreach (var label in (Label[])[playerName, playerLevel]) label.Rect.AnchoredPosition += inwards;
        foreach (var label in (Label[])[enemyName, enemyLevel]) label.Rect.AnchoredPosition -= inwards;
    }

    void Write(ICombatTeam team, bool isLaunch, Label name, Label level)
    {
        if (isLaunch && team.CurrentCombatCharacter is { } hero)
            VersusPlates.ShowNameAndLevel(name, level, hero.Representation.LocalizedName, null);
        else if (team.CurrentCombatTorkInstance.Current is { } alien)
            VersusPlates.ShowNameAndLevel(name, level, alien.Representation.LocalizedName, VersusPlates.FormatLevel(localizationHelper, alien.Progress.Level.Current));
    }
}
