using Kestra.Vantrel.Util.AnimParameters;

namespace Vell.Framework.Presentation;

public class ResponderSetAnimatorTrigger : Component, IActionResponder
{
    [Authored] public AnimParameterSelector ToTrigger = new();

    public void DispatchEvent(IVantrelWrapper? extras) => ToTrigger.ApplyTrigger();
}
