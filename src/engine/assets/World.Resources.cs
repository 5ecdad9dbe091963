namespace Vell.Engine;

public sealed partial class World
{
    /// <summary>What this world loads: the program's own content, unless something else was set before the first use.</summary>
    public Resources Resources { get => field ??= new(ContentFolder.Default); set; }
}
