using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.WorldMap;

/// <summary>Lets changes of many nodes show at once.</summary>
public sealed class WorldMapDebugProvider
{
    readonly BooleanLensManager skipLenses = new();

    public bool IsSkippingQueuedActions => skipLenses.AnyLensesExist();

    public ILens RequestSkipQueuedActions() => skipLenses.CreateLens();
}
