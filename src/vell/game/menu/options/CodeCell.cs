namespace Vell.Game.Menu;

/// <summary>A cell for one character of a code.</summary>
public sealed class CodeCell : Component
{
    [Authored] public Image frame = null!;
    [Authored] public Label character = null!;
    [Authored] public Sprite usualFrame = null!;
    [Authored] public Sprite activeFrame = null!;

    /// <param name="isNext">Whether the next character that is typed appears here.</param>
    public void Show(string text, bool isNext)
    {
        character.Text = text;
        frame.Sprite = isNext ? activeFrame : usualFrame;
    }
}
