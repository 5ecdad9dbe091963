using Vell.Framework.Data;

namespace Vell.Game.Model;

/// <summary>Something owned that can be written down.</summary>
public interface ISavedInstanceData
{
    /// <summary>The live record, not a copy.</summary>
    IMutableDataContainer Export();
}
