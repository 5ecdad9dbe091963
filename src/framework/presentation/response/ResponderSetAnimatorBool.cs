using Kestra.Vantrel.Util.AnimParameters;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>Sets a bool parameter of an animator, permanently or until the action ends.</summary>
public class ResponderSetAnimatorBool : Component, IActionResponder
{
    [Authored] public AnimParameterSelector ToSet = new();
    [Authored] public bool SetTo;

    /// <summary>Whether the animator is also enabled.</summary>
    [Authored] public bool EnableOnSet;

    /// <summary>Whether the parameter gets the opposite value when the action ends. The end is signalled by the promise in the payload.</summary>
    [Authored] public bool ReverseOnExit;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        if (EnableOnSet && ToSet.Parent.IsAlive()) ToSet.Parent.Enabled = true;
        ToSet.ApplyBool(SetTo);
        if (ReverseOnExit && extras != null && extras.TryResolve<IPromise>(out var action, optional: true))
            action.Always(() => ToSet.ApplyBool(!SetTo));
    }
}
