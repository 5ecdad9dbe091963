using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Runs the responses of its object when a drag ends that began on it.</summary>
public class OnDragEndDispatcher : VantrelInitializableBehaviour, IEndDragHandler
{
    [Inject] readonly ActionResponseEmitter emitter = null!;

    public void DragEnded(PointerEvent pointer)
    {
        Initialize();
        emitter.EmitResponse();
    }
}
