namespace Vell.Game.Online;

/// <summary>The error if a session can't start because another one is active.</summary>
public sealed class SessionInitExistingSessionException() : Exception("There is a session already");

/// <summary>The error if the server doesn't know the account, or if the secret is wrong.</summary>
public sealed class SessionInitInvalidCredentialsException() : Exception("The server refused the account's credentials");
