using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Sets off the responses of its object when a drag ends that began there.</summary>
public class OnDragEndDispatcher : VantrelInitializableBehaviour, IEndDragHandler
{
    [VantrelInject] readonly ActionResponseEmitter emitter = null!;

    public void DragEnded(PointerEvent pointer)
    {
        Initialize();
        emitter.EmitResponse(null, null, false);
    }
}
