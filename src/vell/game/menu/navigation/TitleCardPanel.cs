using Kestra.Vantrel.Util;

namespace Vell.Game.Menu;

/// <summary>The game's title over the menu, shown once each time the game is started. It is destroyed after use.</summary>
public sealed class TitleCardPanel : SequencePanel
{
    internal const string Template = "Prefabs/UI/TitleCardPanel";

    bool hasExecuted;

    public void CloseTitleScreen()
    {
        if (hasExecuted) return;
        hasExecuted = true;
        SetActive(setTo: false, skipIn: false);
    }

    protected internal override void EscapePressed()
    {
        if (IsFullyActive) CloseTitleScreen();
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        Object.GameplayDestroy();
    }
}
