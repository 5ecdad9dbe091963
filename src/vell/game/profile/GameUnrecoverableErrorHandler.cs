/*
 * Turns a status code, a localization key or a finished text into one message and shows it in the
 * sync error window. Confirming it fires the restart signal, on which ChoicesKeeper saves unsent
 * choices.
 */
using Vell.Framework.Data;
using Vell.Framework.Localization;
using Vell.Game.Online;

namespace Vell.Game.Profile;

public sealed class GameUnrecoverableErrorHandler(
    OnlineSyncErrorModal.Factory errorModalFactory, StatusCodeHelper statusCodeHelper, LocalizationHelper localizationHelper, SignalBus signalBus)
    : IUnrecoverableErrorHandler
{
    public void HandleUnrecoverableError(int statusCode) => HandleUnrecoverableError(statusCodeHelper.GetLocalizedString(statusCode));

    /// <summary>
    /// The category comes first here, but second in GetLocalizedString.
    /// </summary>
    public void HandleUnrecoverableErrorLocKey(string category, string locKey) =>
        HandleUnrecoverableError(localizationHelper.GetLocalizedString(locKey, category));

    public void HandleUnrecoverableError(string message) =>
        errorModalFactory.Create(message, () => signalBus.Fire<RequestRestartGameSignal>());
}
