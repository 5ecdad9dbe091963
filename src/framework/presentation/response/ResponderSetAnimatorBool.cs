using Kestra.Vantrel.Util.AnimParameters;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>Sets a bool parameter of an animator, permanently or until the action ends.</summary>
public class ResponderSetAnimatorBool : Component, IActionResponder
{
    [Authored] public AnimParameterSelector ToSet = new();
    [Authored] public bool SetTo;
    [Authored] public bool EnableOnSet;

    /// <inheritdoc cref="EnableComponentOnAction.RevertOnExit"/>
    [Authored] public bool ReverseOnExit;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        if (EnableOnSet && ToSet.Parent.IsAlive()) ToSet.Parent.Enabled = true;
        ToSet.ApplyBool(SetTo);
        if (ReverseOnExit && provider != null && provider.TryResolve<IPromise>(out var action, optional: true))
            action.Always(() => ToSet.ApplyBool(!SetTo));
    }
}
