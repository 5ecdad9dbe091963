using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Game.Profile;

/// <summary>Asks the player whether to retry after an unusable response about the profile. The promise resolves for yes and is rejected for no.</summary>
public interface IRequestRetryPrompter
{
    IPromise PromptUserToRetry(int statusCode);
}

public sealed class GameRequestRetryPrompter(
    OnlineRetryModal.Factory retryModalFactory, StatusCodeHelper statusCodeHelper, LocalizationHelper localizationHelper)
    : IRequestSystemErrorRetryPrompter, IRequestRetryPrompter
{
    (OnlineRetryModal Modal, string Message, Deferred Answer)? lastPrompt;

    public IPromise PromptUserToRetry(int statusCode) => PromptUserToRetry(
        $"{statusCodeHelper.GetLocalizedString(statusCode)}\n\n{localizationHelper.GetLocalizedString(StatusCodeHelper.LocKeyPromptRetry, StatusCodeHelper.LocCategory)}");

    /// <summary>Requests that fail in the same way share one question and its answer.</summary>
    public IPromise PromptUserToRetry(string message)
    {
        if (lastPrompt is { } prompt && prompt.Message == message && prompt.Modal.IsAlive() && prompt.Answer.IsPending()) return prompt.Answer;
        var answer = new Deferred();
        var modal = retryModalFactory.Create(message, wantsToRetry =>
        {
            if (wantsToRetry) answer.Resolve();
            else answer.Reject(error: null);
        });
        lastPrompt = (modal, message, answer);
        return answer;
    }
}
