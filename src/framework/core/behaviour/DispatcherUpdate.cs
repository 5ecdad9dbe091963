using Kestra.Vantrel;
using Kestra.Vantrel.Util.Dispatcher;

namespace Vell.Framework.Core;

/// <summary>Runs what was posted to the dispatcher, once a frame.</summary>
public class DispatcherUpdate : Component
{
    [VantrelInject] readonly Dispatcher dispatcher = null!;

    protected override void Frame() => dispatcher.InvokePending();
}
