using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel;

/// <summary>The animations of the pointing finger. A method returns null if its caller doesn't have to wait for the animation.</summary>
public interface IPointyFingerGraphic
{
    /// <summary>The finger touches the screen before a drag.</summary>
    IPromise? DragOn();

    /// <summary>The finger leaves the screen after a drag.</summary>
    IPromise? DragOff();

    /// <summary>The finger stays on the screen.</summary>
    void DragIdle();
    IPromise? Tap();
}
