using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>Makes the result panel teach the player how to level up aliens.</summary>
public sealed class BattleResultTutorialLens : Lens
{
    /// <summary>The ID of the dialogue before the lesson. Empty if there is none.</summary>
    public string PanelAppearDialogue { get; private set; } = "";

    public void LoadLens(string panelAppearDialogue) => PanelAppearDialogue = panelAppearDialogue;
}
