using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel;

/// <summary>What the pointing finger looks like while it acts. Null promises stand for movements that nobody needs to wait for.</summary>
public interface IPointyFingerGraphic
{
    IPromise? DragOn();
    IPromise? DragOff();
    void DragIdle();
    IPromise? Tap();
}
