using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Arena;

/// <summary>Tells whether anything still moves on the board.</summary>
public sealed class BoardDebug : Component
{
    [Authored] internal Label boardSettledText = null!;

    GridBehaviour? gridBehaviour;

    protected override void Start() => gridBehaviour = World.Scenes.Find<GridBehaviour>();
    protected override void Frame() => boardSettledText.Text = "Board Settled: " + (gridBehaviour?.BoardIsSettled == true);
}
