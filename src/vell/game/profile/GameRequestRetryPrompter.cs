using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Game.Profile;

public sealed class GameRequestRetryPrompter(
    OnlineRetryModal.Factory retryModalFactory, StatusCodeHelper statusCodeHelper, LocalizationHelper localizationHelper)
    : IRequestSystemErrorRetryPrompter
{
    public IPromise PromptUserToRetry(int statusCode) => PromptUserToRetry(
        $"{statusCodeHelper.GetLocalizedString(statusCode)}\n\n{localizationHelper.GetLocalizedString(StatusCodeHelper.LocKeyPromptRetry, StatusCodeHelper.LocCategory)}");

    public IPromise PromptUserToRetry(string message)
    {
        var answer = new Deferred();
        retryModalFactory.Create(message, wantsToRetry =>
        {
            if (wantsToRetry) answer.Resolve();
            else answer.Reject(null);
        });
        return answer;
    }
}
