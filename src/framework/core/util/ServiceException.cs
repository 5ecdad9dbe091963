namespace Kestra.Vantrel.Util;

// Not used by the game: all types in this file.

/// <summary>An error of a service, which says whether the player should be told about it.</summary>
public class ServiceException(string message, bool alertUser) : Exception(message)
{
    public ServiceException(bool alertUser) : this("", alertUser) { }

    public bool AlertUser { get; } = alertUser;
}

public static class ExceptionExtensions
{
    /// <summary>True for everything except a <see cref="ServiceException"/> that asks not to alert the player.</summary>
    public static bool ShouldAlertUserAboutException(this Exception? error) => error is not ServiceException { AlertUser: false };
}
