namespace Vell.Game.WorldMap;

/// <summary>A place with the teams that may wait there.</summary>
public sealed class HeroModeZoneThemeScriptable : Asset
{
    [Authored] public EnvironmentScriptable? ZoneEnvironment { get; init; }
    [Authored] public WorldMapZoneBackground ZoneBackground { get; init; } = new();
    [Authored] public CombatCharacterInstanceTemplateScriptable[] MinorEnemyPool { get; init; } = [];
    [Authored] public CombatCharacterInstanceTemplateScriptable[] MajorEnemyPool { get; init; } = [];
    [Authored] public CombatCharacterInstanceTemplateScriptable[] BossEnemyPool { get; init; } = [];
}
