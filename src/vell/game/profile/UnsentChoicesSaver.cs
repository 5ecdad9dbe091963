using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>
/// The team and the options are normally sent when the player leaves their screens. This component also sends them when the game is paused,
/// restarted or closed, so that they aren't lost.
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
        // There may be no further frame in which the requests could be sent, so they are stored on disk.
        requester.SaveUnsent();
    }
}
