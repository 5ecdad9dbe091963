namespace Vell.Game.Model;

/// <summary>Says to which hero an alien belongs.</summary>
/// <param name="owner">The instance id of the hero, or an empty string.</param>
public sealed class MutableAlienInformation(string owner) : IAlienInformation
{
    public string Owner { get; set; } = owner;
}
