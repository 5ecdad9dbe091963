namespace Vell.Game.Menu;

/// <summary>Shows as many of its children as there are stars.</summary>
public sealed class StarRow : Component
{
    public const int MaxStars = GameConstantsScriptable.HighestStarTier;

    [Authored]
    public int Count
    {
        get;
        set
        {
            field = value;
            for (int i = 0; i < Transform.ChildCount; i++) Transform[i].Object.SetActive(i < value);
        }
    }
}
