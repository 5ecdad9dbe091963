namespace Vell.Game.Model;

public sealed class SetTemplate(ISetBase setBase)
{
    public ISetBase setBase = setBase;
}
