using Kestra.Vantrel.Util.Dispatcher;

namespace Vell.Framework.Core;

/// <summary>Runs the dispatcher's queued actions once per frame.</summary>
public class DispatcherUpdate : Component
{
    [Inject] readonly Dispatcher dispatcher = null!;

    protected override void Frame() => dispatcher.InvokePending();
}
