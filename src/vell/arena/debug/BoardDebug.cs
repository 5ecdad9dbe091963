using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Arena;

/// <summary>Shows whether the board has settled, that is, whether nothing moves on it.</summary>
public sealed class BoardDebug : Component
{
    [Authored] internal Label boardSettledText = null!;

    GridBehaviour? gridBehaviour;

    protected override void Start() => gridBehaviour = World.Scenes.Find<GridBehaviour>();
    protected override void Frame() => boardSettledText.Text = "Board Settled: " + (gridBehaviour?.BoardIsSettled == true);
}
