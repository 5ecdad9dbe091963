using Kestra.Vantrel;
using Kestra.Vantrel.Util.Dispatcher;

namespace Vell.Framework.Core;

/// <summary>Runs the dispatcher's posted actions once per frame.</summary>
public class DispatcherUpdate : Component
{
    [VantrelInject] readonly Dispatcher dispatcher = null!;

    protected override void Frame() => dispatcher.InvokePending();
}
