using Vell.Framework.Data;

namespace Vell.Game.Model;

/// <summary>An owned item whose data can be stored.</summary>
public interface ISavedInstanceData
{
    /// <summary>The live record, not a copy.</summary>
    IMutableDataContainer Export();
}
