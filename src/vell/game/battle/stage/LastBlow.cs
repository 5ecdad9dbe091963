using Vell.Game.BattleUi;
using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>Shows the blow that decides a battle with an effect, a sound and a camera move, while time nearly stands still.</summary>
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
        if (combatSystem.GetCharacterControllerForSide(hasWon ? Side.Right : Side.Left)?.Get<FighterPicture>() is not { } loser) return;
        effects.Show(World.Resources.Load<SceneObject>(EffectPath), loser.Front);
        stageCamera?.Shake(strength: 1);
        stageCamera?.ZoomIn(loser.Feet.X);
        // The battle scene plays the defeat of the enemy's alien only.
        if (!hasWon) loser.Collapse();
    }
}
