using Kestra.Vantrel.Util;

namespace Vell.Game.Menu;

/// <summary>What every screen that opens in front of others is made, placed and left with.</summary>
public sealed record DepthPanelServices(
    Instantiator Instantiator, PoolingService Pool, CameraDepthSorter DepthManager, BackButton.Factory BackButtons, IPanelNavigationController Navigation);
