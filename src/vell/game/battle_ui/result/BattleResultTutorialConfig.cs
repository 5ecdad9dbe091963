using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>While this is enabled, the result panel teaches the player how to level up aliens.</summary>
public sealed class BattleResultTutorialConfig : LensConfig
{
    [Authored] public string panelAppearDialogue = "";

    [Inject] readonly BattleResultPanel.Factory battleResultFactory = null!;

    protected override Lens Request() => battleResultFactory.RequestTutorial(panelAppearDialogue);
}
