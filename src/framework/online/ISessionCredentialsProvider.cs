namespace Vell.Framework.Online;

/// <summary>Who plays, as the server knows it. Read it at each use: it changes with every session.</summary>
public interface ISessionCredentialsProvider
{
    string? UserID { get; }
    string? SessionToken { get; }
}
