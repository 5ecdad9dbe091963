namespace Vell.Game.Model;

/// <summary>A tag by which challenges select aliens. The asset itself is the tag.</summary>
public sealed class AlienTag : Asset;
