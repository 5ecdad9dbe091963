using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Services;

namespace Vell.Game.WorldMap;

/// <summary>Shows the planet of the zone that the player enters, and the journey there from another one.</summary>
public sealed class VellWorldMapBackgroundController : VantrelInitializableBehaviour
{
    [Inject] readonly IWorldMapCameraHandleProvider cameraHandleProvider = null!;
    [Inject] readonly SignalBus signalBus = null!;
    [Inject] readonly WorldMapSettingsScriptable worldMapSettings = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;
    [Inject] readonly MapBackdrop backdrop = null!;
    [Inject] readonly MapTravel.Factory travelFactory = null!;
    [InjectOptional] readonly ILoadingScreen? loadingScreen;

    IWorldMapData? currentGalaxy;
    VellMapZone? currentZone;
    ILens? loadingLens;

    public IPromise EnterGalaxy(IWorldMapData galaxy)
    {
        (currentGalaxy, currentZone) = (galaxy, null);
        LensUtilities.FlushLens(ref loadingLens);
        return new Deferred().Resolve();
    }

    /// <summary>Resolves when the planet is there.</summary>
    /// <param name="changeMap">Called as soon as nothing is seen any more of the planet that the player leaves.</param>
    public IPromise EnterZone(IWorldMapData galaxy, VellMapZone zone, Action changeMap)
    {
        if (galaxy != currentGalaxy) EnterGalaxy(galaxy);
        audioPlayer.PlayClip(worldMapSettings.SoundZoneTransition, CVXAudioClipType.Menu, 1);
        var from = currentZone;
        currentZone = zone;
        if (from == null)
        {
            Arrive(zone, changeMap);
            return new Deferred().Resolve();
        }
        var travel = travelFactory.Create();
        travel.WhenCovered.Done(() => Arrive(zone, changeMap));
        return travel.Fly(from, zone);
    }

    /// <summary>The planet makes room for as long as a node is selected.</summary>
    public void Focus(IPromise selectedPromise)
    {
        var handle = cameraHandleProvider.PlanetaryFocusCameraHandle.Object;
        handle.SetActive(true);
        selectedPromise.Always(() =>
        {
            if (handle.IsAlive()) handle.SetActive(false);
        });
    }

    protected override void Created() => loadingLens = loadingScreen?.CreateLens();
    protected override void Destroyed() => LensUtilities.FlushLens(ref loadingLens);

    void Arrive(VellMapZone zone, Action changeMap)
    {
        backdrop.Show(zone);
        signalBus.Fire(new ZoneTransitionInFinishedSignal(zone));
        changeMap();
    }
}
