using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>A wish that the result panel teaches the player how aliens grow.</summary>
public sealed class BattleResultTutorialLens : Lens
{
    /// <summary>Said before the lesson; empty: nothing.</summary>
    public string PanelAppearDialogue { get; private set; } = "";

    public void LoadLens(string panelAppearDialogue) => PanelAppearDialogue = panelAppearDialogue;
}
