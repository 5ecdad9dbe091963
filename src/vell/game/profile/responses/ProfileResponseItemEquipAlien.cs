namespace Vell.Game.Profile;

/// <summary>Has no effect: the team is put together in the game, and the server only stores it.</summary>
public sealed class ProfileResponseItemEquipAlien : ProfileItemEquippedAliens, IGameProfileModResponseItem
{
    public void ApplyLocalChanges() { }
}
