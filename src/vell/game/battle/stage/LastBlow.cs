using Vell.Game.BattleUi;
using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>The blow that decides a battle is seen and heard by everybody, while time nearly stands still.</summary>
public sealed class LastBlow : Component
{
    const string EffectPath = "Templates/Effects/LastBlow";

    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly EffectPool effects = null!;
    [Inject] readonly MatchSoundManager matchSoundManager = null!;
    [InjectOptional] readonly StageCamera? stageCamera;

    protected override void Start() => combatSystem.OnCombatEnd += Show;

    void Show(CombatSystemSummary summary)
    {
        bool hasWon = summary.encounterOutcome == EncounterOutcome.win;
        matchSoundManager.PlayEnd(summary.encounterOutcome);
        if (combatSystem.GetCharacterControllerForSide(hasWon ? Side.Right : Side.Left)?.Get<FighterPicture>() is not { } beaten) return;
        effects.Show(World.Resources.Load<SceneObject>(EffectPath), beaten.Front);
        stageCamera?.Shake(1);
        stageCamera?.ZoomIn(beaten.Feet.X);
        // The rules let only the enemy's alien give up.
        if (!hasWon) beaten.Collapse();
    }
}
