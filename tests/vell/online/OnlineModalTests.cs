/*
 * Tests the windows that report online problems, from the player's click to its effect on the
 * game. Each test creates a window through its factory or through the service that opens it,
 * presses its buttons, and checks the callback, promise or signal that follows. Where windows need
 * time to open, close or wait for a response, the test lets the scene run for a while. The
 * scripted server matters only to the login test, which sets its answers.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Tests.Menu;

namespace Vell.Tests.Online;

public sealed class OnlineModalTests : IDisposable
{
    readonly ScriptedServer server = new();
    readonly TestServiceScene scene;

    /// <summary>
    /// The key base must be the one with which the login test encrypts its response, or the game
    /// could not read it.
    /// </summary>
    public OnlineModalTests() => scene = new(new(server.Address, MessageEncrypterDecrypter.DefaultKeyBase));

    public void Dispose()
    {
        scene.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_notice_confirmed_twice_runs_its_action_once_and_only_after_it_has_closed()
    {
        int confirmCount = 0, cancelCount = 0;
        var modal = scene.Services.Resolve<OnlineGameModal.Factory>().Create(
            new() { canCancel = true, actionConfirm = () => confirmCount++, actionCancel = () => cancelCount++ });
        scene.Test.RunSeconds(.5);

        Click(modal.confirmText);
        // The second click comes while the window is still closing. The count stays 0 until it has
        // gone and is then 1, not 2.
        Click(modal.confirmText);
        Assert.Equal(0, confirmCount);
        scene.Test.RunSeconds(.5);

        Assert.Equal((1, 0), (confirmCount, cancelCount));
        Assert.False(modal.IsAlive());
    }

    [Fact]
    public void A_retry_question_can_be_answered_with_yes_or_no_and_equal_errors_share_a_window()
    {
        var prompter = scene.Services.Resolve<IRequestSystemErrorRetryPrompter>();
        const int FirstError = 251, SecondError = 302;
        var firstQuestion = prompter.PromptUserToRetry(FirstError);
        var secondQuestion = prompter.PromptUserToRetry(SecondError);
        // Same status code as the second question, whose window is still open. No third window
        // appears, but the caller gets an answer of its own.
        var repeatedQuestion = prompter.PromptUserToRetry(SecondError);
        // Roots without a retry window give null, which OfType drops. The windows stay in the
        // order of the roots, so the first belongs to the first error.
        var modals = scene.Scene.Roots.Select(root => root.Get<OnlineRetryModal>()).OfType<OnlineRetryModal>().ToArray();
        Assert.Equal(2, modals.Length);
        Assert.Contains($"({FirstError})", modals[0].textMessage.Text);

        modals[0].Yes();
        modals[1].No();
        // Ignored: the player has already chosen.
        modals[1].Yes();

        Assert.True(firstQuestion.IsResolved());
        Assert.True(secondQuestion.IsRejected());
        // One answer settles both questions that share the window.
        Assert.True(repeatedQuestion.IsRejected());
    }

    [Fact]
    public void An_unrecoverable_error_restarts_the_game_only_after_the_player_has_confirmed_it()
    {
        int restarts = 0;
        // The signal is declared before it is subscribed to, and both come before the error, so
        // that the restart request finds its listener.
        scene.Services.Signals.Declare<RequestRestartGameSignal>();
        scene.Services.Signals.Subscribe<RequestRestartGameSignal>(_ => restarts++);

        scene.Services.Resolve<IUnrecoverableErrorHandler>().HandleUnrecoverableError(ProfileStatusCode.UpdateProfile_RetryLimitExceeded);
        Assert.Equal(0, restarts);
        scene.Scene.Find<OnlineSyncErrorModal>()!.Confirm();

        Assert.Equal(1, restarts);
    }

    [Fact]
    public void A_required_update_can_only_be_answered_by_leaving_the_game()
    {
        bool hasLeft = false;
        scene.Test.World.OnLeave += () => hasLeft = true;
        var modal = scene.Services.Resolve<OnlineAppUpdateModal.Factory>().Create(AppUpdateState.UpdateRequired, latestAppVersion: "2.1", actionDismissed: null);

        // With an update that is merely available the player could go on; here the confirm button
        // is hidden, and no action for dismissing is passed.
        Assert.False(modal.confirmButton.Object.IsActive);
        Assert.True(modal.leaveButton.Object.IsActive);
        modal.leaveButton.Click();
        Assert.True(hasLeft);
        Assert.Equal("There is a newer version: 2.1. Please update to play on.", modal.descriptionText.Text);
    }

    [Fact]
    public void A_refused_player_can_try_again_until_account_and_password_are_right()
    {
        var start = new Deferred<PlayerSessionInitResult>();
        // The window reports its success through this promise. It is replaced before the window is
        // created, so that the test holds the same one.
        scene.Services.Rebind<Deferred<PlayerSessionInitResult>>().ToInstance(start);
        var modal = scene.Services.Instantiator.Create<OnlineInvalidCredentialsModal.Factory>().Create();
        (modal.accountInputField.Text, modal.passwordInputField.Text) = ("me", "relic");

        server.Script = (_, _) => new($$"""{ "statusCode": {{(int)ProfileStatusCode.StartPlayerSession_InvalidCredentials}} }""");
        modal.LinkAccount();
        scene.Test.RunSeconds(.5);
        // A refusal neither resolves nor rejects the start. It shows a notice, which is clicked
        // away before the second attempt.
        Assert.True(start.IsPending());
        Click(scene.Scene.Find<OnlineGameModal>()!.confirmText);

        // The account is sent in capital letters, however the player writes it, and also determines the key of the response.
        string session = new MessageEncrypterDecrypter(MessageEncrypterDecrypter.DefaultKeyBase).GenerateEncryptedMessage(
            "ME", """{ "latestAppVersion": "1", "appVersionUpdate": "NONE", "sessionToken": "12345678", "nextModIndex": 1, "profile": {} }""");
        // From here on the server accepts the login. The account and password fields are left as
        // they were, so the same window can be used again.
        server.Script = (_, _) => new($$"""{ "statusCode": {{(int)ProfileStatusCode.Success}}, "bytes": "{{session}}" }""");
        modal.LinkAccount();
        scene.Test.RunSeconds(1);

        Assert.Equal("ME", start.Result.UserID);
        Assert.False(modal.IsAlive());
        // The key is derived from "ME", the form that was sent, not from "me" as typed. A key made
        // from the typed form would differ and fail at the next start.
        Assert.Equal(new SecretKeyGenerator().GenerateSecretKeyFromPassword("relic", "ME"), scene.Services.Resolve<IUserProfileStoredCredentials>().StoredSecretKey);
    }

    /// <summary>
    /// A label is just the text on a button, so the click goes to the button found among its
    /// parents. The call throws if there is none.
    /// </summary>
    static void Click(Label label) => label.Object.GetInParents<Button>()!.Click();
}
