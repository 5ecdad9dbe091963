using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Online;

/// <summary>Moves accounts between devices with a password.</summary>
public interface IUserProfileLinker
{
    bool IsAccountSecuredWithPassword { get; }

    /// <summary>Raised when the player has set or changed the account's password.</summary>
    event Action? OnAccountSecure;

    /// <summary>Links this device to another account, which it uses from its next session on.</summary>
    /// <param name="userID">In capital letters.</param>
    IPromise<UserProfileLinkToAccountResponse> LinkToExistingAccount(string userID, string password);
    IPromise<UserProfileChangePasswordResponse> ChangePassword(string newPassword);
}

public enum LinkAccountResult
{
    Success,
    InvalidCredentials,
    LinkRequestError,
    UnrecoverableSystemError,
}

public enum ChangePasswordResult
{
    Success,
    ChangePasswordRequestError,
    UnrecoverableSystemError,
}

/// <param name="StatusCode">The server's status: 100 for success, or 0 if the request failed before the server could check it.</param>
public sealed record UserProfileLinkToAccountResponse(LinkAccountResult Result, int StatusCode);

public sealed record UserProfileChangePasswordResponse(ChangePasswordResult Result, int StatusCode);
