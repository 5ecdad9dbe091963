namespace Vell.Framework.Online;

/// <summary>The player's credentials for the server. Don't cache them: they change with every session.</summary>
public interface ISessionCredentialsProvider
{
    string? UserID { get; }
    string? SessionToken { get; }
}
