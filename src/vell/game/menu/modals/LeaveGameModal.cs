namespace Vell.Game.Menu;

/// <summary>Asks before the game ends.</summary>
public sealed class LeaveGameModal : FrontModal
{
    internal const string Template = "Prefabs/UI/LeaveGameModal";

    public void Leave() => World.Leave();
}
