namespace Vell.Game.Model;

/// <summary>Marks aliens that challenges ask for; the asset itself is the tag.</summary>
public sealed class AlienTag : Asset;
