namespace Vell.Game.Online;

/// <summary>A session can't start because one is active.</summary>
public sealed class SessionInitExistingSessionException() : Exception("There is a session already");

/// <summary>The server knows no such account, or not with this secret.</summary>
public sealed class SessionInitInvalidCredentialsException() : Exception("The server refused the account's credentials");
