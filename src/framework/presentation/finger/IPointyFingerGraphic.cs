using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel;

/// <summary>The animations of the pointing finger. A method returns null if its caller doesn't have to wait for the animation.</summary>
public interface IPointyFingerGraphic
{
    IPromise? DragOn();
    IPromise? DragOff();
    void DragIdle();
    IPromise? Tap();
}
