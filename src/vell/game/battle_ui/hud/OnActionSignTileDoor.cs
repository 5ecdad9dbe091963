namespace Vell.Game.BattleUi;

/// <summary>Puts a sign on the closed shutter over the board, to announce what it will reveal.</summary>
public sealed class OnActionSignTileDoor : Component, IActionResponder
{
    [Inject] readonly BattleHUD battleHUD = null!;

    [Authored] public Sprite sign = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => battleHUD.ShowTileDoorSign(sign);
}
