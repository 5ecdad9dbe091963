namespace Vell.Game.Scripting;

/// <inheritdoc/>
public sealed class OnActionEnableComponent : EnableComponentOnAction;
