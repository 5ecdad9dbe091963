using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>
/// Some choices are sent only when the player leaves their screen: the team, and the options. Who leaves the game there instead, finds them
/// again all the same.
/// </summary>
public sealed class UnsentChoicesSaver : Component
{
    [Inject] readonly ProfileInterface profileInterface = null!;
    [Inject] readonly PersistantPreferenceManager preferences = null!;
    [Inject] readonly ProfileModificationRequester requester = null!;
    [Inject] readonly SignalBus signalBus = null!;

    protected override void Start() => signalBus.Subscribe<RequestRestartGameSignal>(SaveBeforeRestart);

    protected override void Destroyed() => signalBus.Unsubscribe<RequestRestartGameSignal>(SaveBeforeRestart);

    protected override void ApplicationPaused(bool paused)
    {
        if (paused) SaveAll();
    }

    protected override void ApplicationQuits() => SaveAll();

    void SaveBeforeRestart(RequestRestartGameSignal _) => SaveAll();

    void SaveAll()
    {
        profileInterface.CheckAndSendInventorySnapshots();
        preferences.SaveValuesIfDirty();
        // There may be no further frame in which they could be sent.
        requester.SaveUnsent();
    }
}
