using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Logic that is seen to appear and to leave, and so switches itself off.</summary>
public interface IActivatableCombatLogic
{
    /// <summary>Pending while it appears or leaves.</summary>
    IPromise? IsAnimatingOrNull { get; }
    void UpdateTargetActiveness(bool makeActive);
}
