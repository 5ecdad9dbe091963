/*
 * Checks which exceptions lead to an alert: only a service exception that opts out stays quiet.
 */
using Kestra.Vantrel.Util;

namespace Vell.Framework.Tests.Core;

public class ServiceExceptionTests
{
    [Fact]
    public void The_player_is_alerted_to_every_error_except_a_quiet_service_failure()
    {
        // The cast gives null a type so that the extension method can be called. A missing
        // exception still alerts.
        Assert.True(((Exception?)null).ShouldAlertUserAboutException());
        Assert.True(new Exception().ShouldAlertUserAboutException());
        Assert.True(new ServiceException(alertUser: true).ShouldAlertUserAboutException());
        Assert.False(new ServiceException("quiet", alertUser: false).ShouldAlertUserAboutException());
    }
}
