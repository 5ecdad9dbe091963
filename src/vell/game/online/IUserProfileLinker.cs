using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Online;

/// <summary>Moves accounts between devices with a password.</summary>
public interface IUserProfileLinker
{
    bool IsAccountSecuredWithPassword { get; }
    event Action? OnAccountSecure;

    /// <summary>This device uses the account from its next session on.</summary>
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

public sealed record UserProfileLinkToAccountResponse(LinkAccountResult Result, int StatusCode);

public sealed record UserProfileChangePasswordResponse(ChangePasswordResult Result, int StatusCode);
