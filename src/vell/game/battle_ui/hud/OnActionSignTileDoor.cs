namespace Vell.Game.BattleUi;

/// <summary>Puts a sign on the closed shutter for what will be behind it.</summary>
public sealed class OnActionSignTileDoor : Component, IActionResponder
{
    [Inject] readonly BattleHUD battleHUD = null!;

    [Authored] public Sprite sign = null!;

    public void DispatchEvent(IVantrelWrapper? provider) => battleHUD.ShowTileDoorSign(sign);
}
