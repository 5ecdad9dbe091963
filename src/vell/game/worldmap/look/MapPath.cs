namespace Vell.Game.WorldMap;

/// <summary>The positions of a zone's nodes, along a path that winds up and down.</summary>
static class MapPath
{
    /// <summary>The number of canvas units in one world unit.</summary>
    public const float CanvasUnitsPerWorldUnit = 150;

    /// <summary>The horizontal distance between two nodes, in canvas units.</summary>
    const float Step = 238;

    /// <summary>The heights of the nodes above the middle of the screen. The panel about a selected node covers everything below -420.</summary>
    static readonly float[] heights = [-290, -120, 90, -30, -250, -80, 150, 330, 120, 300];

    /// <param name="number">The number of the node in its zone, starting at 1.</param>
    public static Vector2 GetNodePosition(int number) => new((number - 1) * Step, heights[(number - 1) % heights.Length]);
}
