using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

/// <summary>Takes an action, or a tap on a button, as the wish to go on.</summary>
public sealed class ResponderAdvanceDialog : Component, IActionResponder
{
    [Inject] readonly DialogQueue queue = null!;

    public void DispatchEvent(IVantrelWrapper? provider) => AdvanceDialog();

    public void AdvanceDialog() => queue.TryAdvanceNow();
}
