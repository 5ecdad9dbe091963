/*
 * Offers its authored battlefields through their interface, as a new list on each read.
 */
namespace Vell.Game.Model;

/// <summary>Battlefields to choose from.</summary>
public sealed class CombatEnvironmentPoolScriptable : Asset
{
    [Authored] internal List<EnvironmentScriptable> environments = [];

    public List<IEncounterEnvironment> Environments => [.. environments];
}
