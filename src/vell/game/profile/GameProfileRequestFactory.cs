namespace Vell.Game.Profile;

/// <summary>The only way to a request.</summary>
public sealed class GameProfileRequestFactory
{
    public GameProfileModificationRequest Create(ProfileModificationReason reason) => new(reason);
}
