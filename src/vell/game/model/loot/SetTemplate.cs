namespace Vell.Game.Model;

/// <summary>The description of a set to create.</summary>
public sealed class SetTemplate(ISetBase setBase)
{
    public ISetBase setBase = setBase;
}
