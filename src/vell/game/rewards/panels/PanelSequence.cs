using System.Collections;

namespace Vell.Game.Rewards;

/// <summary>Shows screens one after the other. Each one stays until the next one covers it, so that nothing shows through in between.</summary>
sealed class PanelSequence
{
    SequencePanel? shownPanel;

    /// <summary>Shows a panel and waits until it is complete.</summary>
    public IEnumerator Show(SequencePanel panel)
    {
        panel.SetActive(true, skipIn: false);
        while (!panel.IsFullyActive) yield return null;
        shownPanel?.SetActive(false, skipIn: false);
        shownPanel = panel;
        while (!panel.IsComplete) yield return null;
    }

    public void End() => shownPanel?.SetActive(false, skipIn: false);
}
