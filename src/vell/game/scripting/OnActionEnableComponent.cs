namespace Vell.Game.Scripting;

/// <summary>A second name for <see cref="EnableComponentOnAction"/>, without any difference.</summary>
public sealed class OnActionEnableComponent : EnableComponentOnAction;
