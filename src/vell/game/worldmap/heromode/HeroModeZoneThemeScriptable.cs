namespace Vell.Game.WorldMap;

/// <summary>A theme for a zone of the circus: its scenery, and the opponents that can be drawn for it.</summary>
public sealed class HeroModeZoneThemeScriptable : Asset
{
    [Authored] public EnvironmentScriptable? ZoneEnvironment { get; init; }
    [Authored] public WorldMapZoneBackground ZoneBackground { get; init; } = new();
    [Authored] public CombatCharacterInstanceTemplateScriptable[] MinorEnemyPool { get; init; } = [];
    [Authored] public CombatCharacterInstanceTemplateScriptable[] MajorEnemyPool { get; init; } = [];
    [Authored] public CombatCharacterInstanceTemplateScriptable[] BossEnemyPool { get; init; } = [];
}
