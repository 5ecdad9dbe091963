namespace Vell.Game.Online;

/// <summary>The error if a session can't start because another one is active.</summary>
public sealed class SessionInitExistingSessionException() : Exception("A session with the server is already active");

/// <summary>The error if the server doesn't know the account, or if the secret is wrong.</summary>
public sealed class SessionInitInvalidCredentialsException() : Exception("The server doesn't know this account, or its secret key is wrong");
