using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Shows one stat of a fighter, and optionally what the next level adds to it.</summary>
public sealed class StatLine : Component
{
    [Authored] public Label value = null!;
    [Authored] public Label? gain;
    [Authored] public Bump bump = null!;

    public void Show(string text, string gainText = "")
    {
        value.Text = text;
        if (!gain.IsAlive()) return;
        gain.Text = gainText;
        gain.Object.SetActive(gainText.Length > 0);
    }
}
