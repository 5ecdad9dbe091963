namespace Kestra.Vantrel.Util;

/// <summary>A failure of a service, which knows whether the player should be told about it.</summary>
public class ServiceException(string message, bool alertUser) : Exception(message)
{
    public ServiceException(bool alertUser) : this("", alertUser) { }

    public bool AlertUser { get; } = alertUser;
}

public static class ExceptionExtensions
{
    /// <summary>True for everything but a service failure that asks to be kept quiet.</summary>
    public static bool ShouldAlertUserAboutException(this Exception? e) => e is not ServiceException { AlertUser: false };
}
