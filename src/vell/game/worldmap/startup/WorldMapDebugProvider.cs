using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.WorldMap;

/// <summary>Lets debugging tools change many nodes at once, without animations.</summary>
public sealed class WorldMapDebugProvider
{
    readonly BooleanLensManager skipLenses = new();

    public bool IsSkippingQueuedActions => skipLenses.AnyLensesExist();

    public ILens RequestSkipQueuedActions() => skipLenses.CreateLens();
}
