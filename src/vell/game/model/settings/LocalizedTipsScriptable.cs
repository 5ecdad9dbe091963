namespace Vell.Game.Model;

/// <summary>The keys of the tips on the loading screen.</summary>
public sealed class LocalizedTipsScriptable : Asset
{
    public List<string> LocalizedIDs = [];
}
