namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>What can be done with tiles of a kind.</summary>
public sealed class TileSettings
{
    [Authored] bool movable = true;
    [Authored] bool cascadable = true;
    [Authored] bool matchable = true;
    [Authored] bool tappable;
    [Authored] bool autotap;

    public bool Movable => movable;
    public bool Cascadable => cascadable;
    public bool Matchable => matchable;
    public bool Tappable => tappable;
    public bool Autotap => autotap;
}
