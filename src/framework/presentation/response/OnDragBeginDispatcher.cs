using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Runs the responses of its object when a drag begins on it.</summary>
public class OnDragBeginDispatcher : VantrelInitializableBehaviour, IBeginDragHandler
{
    [Inject] readonly ActionResponseEmitter emitter = null!;

    public void DragBegan(PointerEvent pointer)
    {
        Initialize();
        emitter.EmitResponse();
    }
}
