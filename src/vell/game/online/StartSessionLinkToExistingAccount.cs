namespace Vell.Game.Online;

/// <summary>The account that this device wants to take over.</summary>
public sealed record StartSessionLinkToExistingAccount(string UserID, string SecretKey);
