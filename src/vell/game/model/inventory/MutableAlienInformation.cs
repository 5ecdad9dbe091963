namespace Vell.Game.Model;

public sealed class MutableAlienInformation(string owner) : IAlienInformation
{
    public string Owner { get; set; } = owner;
}
