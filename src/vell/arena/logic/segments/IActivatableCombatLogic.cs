using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Logic that appears and disappears with an animation, and disables itself after it.</summary>
public interface IActivatableCombatLogic
{
    /// <summary>Pending while the logic appears or disappears.</summary>
    IPromise? IsAnimatingOrNull { get; }
    void UpdateTargetActiveness(bool makeActive);
}
