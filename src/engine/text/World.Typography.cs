namespace Vell.Engine;

public sealed partial class World
{
    /// <summary>The fonts and names that all texts of this world share.</summary>
    public Typography Typography { get => field ??= new(Path.Combine(ContentFolder.Find(), "fonts")); set; }
}
