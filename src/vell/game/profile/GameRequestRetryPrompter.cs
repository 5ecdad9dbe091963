using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Game.Profile;

/// <summary>The same question after an answer that the player's profile has no use for.</summary>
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

    /// <summary>Several requests that fail alike share one question and its answer.</summary>
    public IPromise PromptUserToRetry(string message)
    {
        if (lastPrompt is { } open && open.Message == message && open.Modal.IsAlive() && open.Answer.IsPending()) return open.Answer;
        var answer = new Deferred();
        var modal = retryModalFactory.Create(message, wantsToRetry =>
        {
            if (wantsToRetry) answer.Resolve();
            else answer.Reject(null);
        });
        lastPrompt = (modal, message, answer);
        return answer;
    }
}
