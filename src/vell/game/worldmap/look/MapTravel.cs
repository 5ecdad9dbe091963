/*
 * Shows the flight between two zones on an overlay that a template builds. Fly fills in the
 * pictures and the destination's name, then starts a routine that follows the animator. The state
 * machine sets the pace: the routine resolves covered and then arrived as it sees the states
 * begin, and finally destroys the object, so one instance serves one flight.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;

namespace Vell.Game.WorldMap;

/// <summary>The flight from one planet to the next.</summary>
public sealed class MapTravel : Component
{
    /// <summary>
    /// The state machine of the template uses the same state names. FollowAnimation would wait
    /// forever for a name that the machine lacks.
    /// </summary>
    internal const string Template = "Prefabs/Map/Travel", LandingState = "Lands", FlyingState = "Flies", LandedState = "Landed";

    [Authored] internal Animator animator = null!;
    [Authored] internal Image sky = null!, nebula = null!, oldPlanet = null!, oldBeacon = null!, newPlanet = null!, newBeacon = null!;
    [Authored] internal Label destinationName = null!;
    [Authored] internal WorldMapCameraTravelEffects effects = null!;
    [Inject] readonly WorldMapSettingsScriptable settings = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly IAssetRetrievalService assetRetrievalService = null!;

    readonly Deferred covered = new(), arrived = new();

    /// <summary>Resolved when the flight covers the whole map.</summary>
    public IPromise WhenCovered => covered;

    /// <summary>Resolves when the flight begins to fade out over the new planet's map. The object destroys itself at the end.</summary>
    public IPromise Fly(VellMapZone from, VellMapZone to)
    {
        var (oldWorld, newWorld) = (new MapWorld(from.ZoneData), new MapWorld(to.ZoneData));
        // All is true for an empty list, so a zone without nodes also gets the lit beacon.
        bool wasComplete = from.Nodes.All(static node => node.State == WorldMapNodeState.Complete);
        (sky.Sprite, nebula.Sprite) = (Load(newWorld.Sky), assetRetrievalService.LoadAssetFromWeakReference<Sprite>(newWorld.Nebula));
        (oldPlanet.Sprite, oldBeacon.Sprite) = (Load(oldWorld.Planet), Load(wasComplete ? oldWorld.BeaconLit : oldWorld.Beacon));
        (newPlanet.Sprite, newBeacon.Sprite) = (Load(newWorld.Planet), Load(newWorld.Beacon));
        if (to.ZoneData.ZoneEnvironment is { } environment)
            destinationName.Text = localizationHelper.GetLocalizedString(environment.LocalizedNameID, nameof(LocalizedTextCategory.content));
        // The sum is the length of the first two states, take-off and flight, so the effect is
        // meant to end as the landing begins.
        effects.ShowWarpEffect(settings.WarpEffectSeconds + settings.PlanetTransitionInSeconds);
        StartRoutine(FollowAnimation());
        return arrived;
    }

    IEnumerator FollowAnimation()
    {
        while (!animator.IsInState(FlyingState)) yield return null;
        // Take-off has faded the overlay in to an alpha of 1 by now.
        covered.Resolve();
        while (!animator.IsInState(LandingState)) yield return null;
        arrived.Resolve();
        while (!animator.IsInState(LandedState)) yield return null;
        Object.Destroy();
    }

    Sprite Load(string path) => World.Resources.Load<Sprite>(path);

    public sealed class Factory(Instantiator instantiator)
    {
        public MapTravel Create() => instantiator.Copy<MapTravel>(Template);
    }
}
