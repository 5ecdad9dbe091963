namespace Vell.Game.Profile;

/// <inheritdoc cref="ProfileResponseItemEquipCharacter"/>
public sealed class ProfileResponseItemEquipAlien : ProfileItemEquippedAliens, IGameProfileModResponseItem
{
    public void ApplyLocalChanges() { }
}
