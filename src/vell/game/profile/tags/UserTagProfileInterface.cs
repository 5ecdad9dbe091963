namespace Vell.Game.Profile;

/// <summary>Adds changes of the game's own tags to a request, which the caller sends.</summary>
public sealed class UserTagProfileInterface
{
    public void SetUserTag(GameProfileModificationRequest request, VellUserTag tag, string? value = null) =>
        request.AddItem(new ProfileRequestItemSetUserTag(tag.ToString(), value));

    public void RemoveUserTag(GameProfileModificationRequest request, VellUserTag tag) =>
        request.AddItem(new ProfileRequestItemRemoveUserTag(tag.ToString()));
}
