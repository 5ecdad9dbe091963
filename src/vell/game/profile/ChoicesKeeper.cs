using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>
/// Some choices are sent only when the player leaves their screen: the team, and the options. Who leaves the game there instead, finds them
/// again all the same.
/// </summary>
public sealed class ChoicesKeeper : Component
{
    [Inject] readonly ProfileInterface profileInterface = null!;
    [Inject] readonly PersistantPreferenceManager preferences = null!;
    [Inject] readonly ProfileModificationRequester requester = null!;
    [Inject] readonly SignalBus signalBus = null!;

    protected override void Start() => signalBus.Subscribe<RequestRestartGameSignal>(Restarts);

    protected override void Destroyed() => signalBus.Unsubscribe<RequestRestartGameSignal>(Restarts);

    protected override void ApplicationPaused(bool paused)
    {
        if (paused) KeepAll();
    }

    protected override void ApplicationQuits() => KeepAll();

    void Restarts(RequestRestartGameSignal _) => KeepAll();

    void KeepAll()
    {
        profileInterface.CheckAndSendInventorySnapshots();
        preferences.SaveValuesIfDirty();
        // There may be no further frame in which they could be sent.
        requester.KeepUnsent();
    }
}
