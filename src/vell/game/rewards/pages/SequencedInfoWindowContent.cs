namespace Vell.Game.Rewards;

/// <summary>A page of a <see cref="SequencedInfoWindow"/>.</summary>
/// <param name="OnContentClicked">Null if the page can't be tapped.</param>
public readonly record struct SequencedInfoWindowContent(IFinishableRectContent Content, Action? OnContentClicked = null);
