using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Services;

namespace Vell.Game.WorldMap;

/// <summary>Shows the planet of the zone that the player enters, and the flight there from another planet.</summary>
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

    /// <summary>Keeps the loading screen visible until the first planet can be shown.</summary>
    ILens? loadingLens;

    public IPromise EnterGalaxy(IWorldMapData galaxy)
    {
        (currentGalaxy, currentZone) = (galaxy, null);
        LensUtilities.FlushLens(ref loadingLens);
        return new Deferred().Resolve();
    }

    /// <summary>Resolves when the new planet becomes visible.</summary>
    /// <param name="changeMap">Called as soon as the old planet is no longer visible.</param>
    public IPromise EnterZone(IWorldMapData galaxy, VellMapZone zone, Action changeMap)
    {
        if (galaxy != currentGalaxy) EnterGalaxy(galaxy);
        audioPlayer.PlayClip(worldMapSettings.SoundZoneTransition, CVXAudioClipType.Menu, volume: 1);
        var previousZone = currentZone;
        currentZone = zone;
        if (previousZone == null)
        {
            Arrive(zone, changeMap);
            return new Deferred().Resolve();
        }
        var travel = travelFactory.Create();
        travel.WhenCovered.Done(() => Arrive(zone, changeMap));
        return travel.Fly(previousZone, zone);
    }

    /// <summary>Makes the planet smaller and higher while a node is selected.</summary>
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
