using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>One stat of a fighter, perhaps with what the next level adds.</summary>
public sealed class StatLine : Component
{
    [Authored] public Label value = null!;
    [Authored] public Label? gain;
    [Authored] public Bump bump = null!;

    public void Show(string text, string gained = "")
    {
        value.Text = text;
        if (!gain.IsAlive()) return;
        gain.Text = gained;
        gain.Object.SetActive(gained.Length > 0);
    }
}
