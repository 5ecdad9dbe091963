/*
 * Clears the buffs through the shared buff manager on each dispatch, ignoring the extras.
 */
namespace Vell.Game.Battle;

public sealed class OnActionClearBuffs : Component, IActionResponder
{
    [Inject] readonly BuffManager buffManager = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => buffManager.ClearAll();
}
