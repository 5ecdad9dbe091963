using Kestra.Vantrel.Util;

namespace Vell.Game.Menu;

/// <summary>The services with which screens in front of others are created, placed and closed.</summary>
public sealed record DepthPanelServices(
    Instantiator Instantiator, PoolingService Pool, CameraDepthSorter DepthManager, BackButton.Factory BackButtons, IPanelNavigationController Navigation);
