using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

/// <summary>Advances the dialogue when an action is triggered or a button is tapped.</summary>
public sealed class ResponderAdvanceDialog : Component, IActionResponder
{
    [Inject] readonly DialogQueue queue = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => AdvanceDialog();

    public void AdvanceDialog() => queue.TryAdvanceNow();
}
