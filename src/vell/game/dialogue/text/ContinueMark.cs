namespace Kestra.Vantrel.Dialog;

/// <summary>The arrow that asks for a tap; it waits until the text is there.</summary>
public sealed class ContinueMark : Component
{
    [Authored] public SceneObject mark = null!;

    public void Show(IVantrelWrapper? reason) => mark.SetActive(true);
    public void Hide(IVantrelWrapper? reason) => mark.SetActive(false);
}
