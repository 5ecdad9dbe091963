namespace Kestra.Vantrel.Dialog;

/// <summary>Shows the arrow that asks for a tap once the whole text is visible.</summary>
public sealed class ContinueMark : Component
{
    [Authored] public SceneObject mark = null!;
    [Authored] public Label message = null!;

    protected override void LateFrame()
    {
        bool isComplete = message.Text.Length > 0 && message.MaxVisibleCharacters >= message.CharacterCount;
        if (mark.IsActive != isComplete) mark.SetActive(isComplete);
    }
}
