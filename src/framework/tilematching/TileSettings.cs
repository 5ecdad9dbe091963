namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>The interactions that a kind of tile allows. Cascadable tiles fall into empty cells.</summary>
public sealed class TileSettings
{
    [Authored] bool movable = true;
    [Authored] bool cascadable = true;
    [Authored] bool matchable = true;
    [Authored] bool tappable;

    /// <summary>Currently without any effect.</summary>
    [Authored] bool autotap;

    public bool Movable => movable;
    public bool Cascadable => cascadable;
    public bool Matchable => matchable;
    public bool Tappable => tappable;
    public bool Autotap => autotap;
}
