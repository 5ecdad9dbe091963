using System.Collections;

namespace Vell.Game.WorldMap;

/// <summary>Opens the chosen galaxy when the scene begins.</summary>
public sealed class WorldMapHarness : VantrelInitializableBehaviour
{
    [Inject] readonly PendingGalaxyManager pendingGalaxyManager = null!;
    [Inject] readonly VellWorldMapInitializer worldMapInitializer = null!;
    [Inject] readonly WorldMapStartupController startupController = null!;

    protected override void Initialized() => StartRoutine(Open());

    IEnumerator Open()
    {
        // Null if no galaxy was chosen and the build doesn't contain the training galaxy, which is the default.
        if (pendingGalaxyManager.PendingGalaxy is not { } galaxy)
        {
            Snitch.LogError("No galaxy loaded!");
            yield break;
        }
        yield return null;
        worldMapInitializer.InitializeGalaxy(galaxy, pendingGalaxyManager.GameMode);
        yield return null;
        startupController.SetupStartingState();
    }
}
