namespace Vell.Game.BattleUi;

/// <summary>The tooltip of a status effect's icon: the pool of its window, and its texts.</summary>
public sealed record StatusEffectTooltipConfig(TooltipWindow.Pool Pool, IVantrelWrapper Payload)
{
    /// <param name="pool">Null in simulated battles, which show nothing.</param>
    /// <returns>Null if there is nothing to show.</returns>
    public static StatusEffectTooltipConfig? Create(TooltipWindow.Pool? pool, string? title, string? description)
    {
        if (pool == null || title == null && description == null) return null;
        var texts = new ActionBindings();
        if (title != null) texts.SetBinding(new TooltipLocalizedTitleText(title));
        if (description != null) texts.SetBinding(new TooltipLocalizedDescriptionText(description));
        return new(pool, new CompoundActionResponse(baseWrapper: null, texts));
    }
}
