namespace Vell.Game.Menu;

/// <summary>Asks for confirmation before the game ends.</summary>
public sealed class LeaveGameModal : MenuModal
{
    internal const string Template = "Prefabs/UI/LeaveGameModal";

    public void Leave() => World.Leave();

    protected override void Dismiss() => CloseModal();
}
