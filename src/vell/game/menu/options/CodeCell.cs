namespace Vell.Game.Menu;

/// <summary>A place for one character of a code.</summary>
public sealed class CodeCell : Component
{
    [Authored] public Image frame = null!;
    [Authored] public Label character = null!;
    [Authored] public Sprite usual = null!;
    [Authored] public Sprite active = null!;

    /// <param name="isNext">What is typed next comes here.</param>
    public void Show(string shown, bool isNext)
    {
        character.Text = shown;
        frame.Sprite = isNext ? active : usual;
    }
}
