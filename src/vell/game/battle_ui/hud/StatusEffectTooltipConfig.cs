namespace Vell.Game.BattleUi;

/// <summary>The tooltip of a status effect's icon: where its window comes from and what it tells.</summary>
public sealed record StatusEffectTooltipConfig(TooltipWindow.Pool Pool, IVantrelWrapper Payload);
