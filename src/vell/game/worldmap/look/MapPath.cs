namespace Vell.Game.WorldMap;

/// <summary>Where the nodes of a zone stand: a path that winds up and down while it leads on.</summary>
static class MapPath
{
    /// <summary>Units of the art for one unit of the world.</summary>
    public const float CanvasUnitsPerWorldUnit = 150;

    const float Step = 238;

    /// <summary>Heights above the middle of the screen. The focus panel covers what lies below -420.</summary>
    static readonly float[] heights = [-290, -120, 90, -30, -250, -80, 150, 330, 120, 300];

    /// <param name="number">Counted from 1.</param>
    public static Vector2 PlaceOf(int number) => new((number - 1) * Step, heights[(number - 1) % heights.Length]);
}
